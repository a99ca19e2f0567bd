import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { NavController } from '@ionic/angular';
import { Subject } from 'rxjs';
import { SecurityModel } from '@/signing/confirmation';
import { provideTestPhone } from '@/testing';
import { RestoreEmployeeService } from './restore-employee-service';
import { RestorePasswordPage } from './restore-password-page';

it('goes back to the login when a lost connection is given up, but moves nobody who has left', () => {
  let answer = new Subject<() => SecurityModel>();
  const navigateRoot = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      provideRouter([]),
      provideTestPhone({}),
      { provide: NavController, useValue: { navigateRoot } },
      { provide: RestoreEmployeeService, useValue: { getConfirmation: () => answer } },
    ],
  });
  TestBed.createComponent(RestorePasswordPage).destroy();
  expect(navigateRoot).not.toHaveBeenCalled();

  answer = new Subject();
  TestBed.createComponent(RestorePasswordPage);
  answer.complete();
  expect(navigateRoot).toHaveBeenCalledExactlyOnceWith('/account');
});
