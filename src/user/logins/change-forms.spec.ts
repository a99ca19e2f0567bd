import { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { requestService } from '@/core/http';
import { provideTestPhone } from '@/testing';
import { ChangePasswordComponent } from '../passwords/change-password';
import { ChangeLoginComponent } from './change-login';

it.each<[string, Type<ChangeLoginComponent | ChangePasswordComponent>]>([
  ['login', ChangeLoginComponent],
  ['password', ChangePasswordComponent],
])('a cancelled change of the %s hides its form and forgets what was typed', async (_name, component) => {
  const answer = () => of({ Data: {} });
  TestBed.configureTestingModule({
    providers: [provideTestPhone({}), { provide: requestService, useValue: { get: answer, post: answer } }],
  });
  const fixture = TestBed.createComponent(component);
  const fields = () => [...(fixture.nativeElement as HTMLElement).querySelectorAll('input')];
  const show = async () => {
    fixture.componentInstance.visible.set(true);
    await fixture.whenStable();
  };

  await show();
  for (const field of fields()) {
    field.value = 'Leto2027';
    field.dispatchEvent(new Event('input'));
  }
  fixture.componentInstance.cancel();
  await fixture.whenStable();
  expect(fields()).toEqual([]);

  await show();
  expect(new Set(fields().map(({ value }) => value))).toEqual(new Set(['']));
});
