import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/common';
import { of } from 'rxjs';
import { ModalService } from '@/ui/dialogs';
import { CompanyFollower } from './company-follower';
import { UserService } from './user-service';

afterEach(() => vi.unstubAllGlobals());

it('follows the user to another company in a browser that lets no window hear of the others', () => {
  vi.stubGlobal(
    'BroadcastChannel',
    class {
      constructor() {
        throw new DOMException('The operation is insecure.', 'SecurityError');
      }
    },
  );
  const navigateRoot = vi.fn();
  const showAttention = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: NavController, useValue: { navigateRoot } },
      { provide: ModalService, useValue: { closePage: () => {}, showAttention } },
      {
        provide: UserService,
        useValue: { ActingCompany: { Name: 'ИП Иванова' }, followActiveCompany: () => of(true) },
      },
    ],
  });
  TestBed.inject(CompanyFollower).follow().subscribe();
  expect(navigateRoot).toHaveBeenCalledWith('/cabinet');
  expect(showAttention).toHaveBeenCalledWith(expect.stringContaining('ИП Иванова'));
});
