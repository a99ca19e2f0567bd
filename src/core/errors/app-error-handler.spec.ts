/*
 * Hands one error of each kind to `AppErrorHandler` and counts where it ends up: in a dialog, in
 * the console or in `OnAuthError`. Exactly one of the three must hear of it.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { Dialogs } from '@/core/dialogs';
import { ErrorModel } from '@/core/http';
import { AppErrorHandler } from '.';

// The numbers are the expected calls of the dialog, the console and the login signal, in this
// order.
it.each([
  ['a refusal', ErrorModel.create('Недостаточно средств'), 1, 0, 0],
  ['a failed request', new HttpErrorResponse({ status: 500 }), 1, 0, 0],
  ['a missing login', new HttpErrorResponse({ status: 401 }), 0, 0, 1],
  ['a fault in the code', new TypeError('x is undefined'), 0, 1, 0],
])('tells of %s where it belongs', (_, error, shown, written, signalled) => {
  const showError = vi.fn();
  const write = vi.spyOn(console, 'error').mockReturnValue();
  TestBed.configureTestingModule({ providers: [{ provide: Dialogs, useValue: { showError } }] });
  const onAuthError = vi.fn();
  // Subscribed before the error is handled, as a plain `Subject` repeats nothing.
  TestBed.inject(AppErrorHandler).OnAuthError.subscribe(onAuthError);
  TestBed.inject(AppErrorHandler).handleError(error);
  expect(onAuthError).toHaveBeenCalledTimes(signalled);
  expect(showError).toHaveBeenCalledTimes(shown);
  expect(write).toHaveBeenCalledTimes(written);
  write.mockRestore();
});
