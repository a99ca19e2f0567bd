import { TestBed } from '@angular/core/testing';
import { EMPTY, Observable, concatMap, filter, from, lastValueFrom, map, of, toArray } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { requestService } from '@/core/http';
import { DocumentModelBase } from '@/documents';
import { CodeDialogService, CodeRequest } from '@/signing/confirmation';
import { ModalService } from '@/ui/dialogs';
import { AppConfirmationManager } from './confirmation-manager';
import { PayControlTransferService, PayControlTransferState } from './pay-control-transfer-service';

/** The manager before a bank that wants this confirmation and gives these answers to the user's codes. */
function setUp(
  wanted: unknown,
  answers: unknown[] = [],
  states?: PayControlTransferState[],
): AppConfirmationManager {
  const left = [...answers];
  const bank = {
    getLocked: () => of({ Data: wanted }),
    put: () => (left[0] === 'dropped' ? EMPTY : of({ Data: left.shift() })),
  };
  const ask = (request: CodeRequest) =>
    from(answers).pipe(
      concatMap(() => request.check(request.model)),
      filter(Boolean),
    );
  TestBed.configureTestingModule({
    providers: [
      { provide: requestService, useValue: bank },
      { provide: CodeDialogService, useValue: { ask } },
      { provide: ModalService, useValue: { showSuccess: () => undefined } },
      states ? { provide: PayControlTransferService, useValue: { confirmTransfer: () => from(states) } } : [],
    ],
  });
  return TestBed.inject(AppConfirmationManager);
}

function outcomeOf(confirmation: Observable<void>): Promise<string> {
  return lastValueFrom(
    confirmation.pipe(
      toArray(),
      map(({ length }) => (length ? 'confirmed' : 'given up')),
    ),
  ).catch((error: { ErrorText: string }) => error.ErrorText);
}

const code = { type: 'NOTIFY', leftAttempts: '3' };
const wrong = { success: 'false', message: 'Неверный код', leftAttempts: '2' };
const unknown = 'Подтверждена ли операция, покажет её статус.';

it.each<[string, unknown, unknown[], string]>([
  ['no code is wanted', { type: 'NONE' }, [], 'confirmed'],
  ['a wrong code is mended', code, [wrong, { success: 'true' }], 'confirmed'],
  ['the last attempt is right', code, [{ success: 'true', leftAttempts: 0 }], 'confirmed'],
  ['the last attempt is wrong', code, [{ ...wrong, leftAttempts: 0 }], 'Заблокирован'],
  ['attempts are not counted', code, [{ success: 'false' }], 'given up'],
  ['the check is refused', code, [{ errorText: 'Отказано' }], 'Отказано'],
  ['the check is answered with nothing', code, [{}], unknown],
  ['the check is dropped', code, ['dropped'], unknown],
  ['the bank wants a password', { type: 'USER_PASSWORD' }, [], 'Неизвестная ошибка'],
  ['the bank names no way', null, [], 'Неизвестная ошибка'],
])('when %s', async (_, wanted, answers, outcome) => {
  expect(await outcomeOf(setUp(wanted, answers).openConfirm('7'))).toBe(outcome);
});

it('logs out a user who runs out of attempts on the full screen, and tells why after that', async () => {
  const manager = setUp(code, [{ ...wrong, leftAttempts: '0' }]);
  const logOut = vi.fn();
  TestBed.inject(GlobalEventService).onUnauthorize().subscribe(logOut);
  expect(await outcomeOf(manager.openSecurity('7'))).toBe('Заблокирован');
  expect(logOut).toHaveBeenCalledOnce();
});

it.each<[PayControlTransferState[] | undefined, string]>([
  [[{ State: 'pushSent' }, { State: 'confirmed' }], 'confirmed'],
  [[{ State: 'pushSent' }, { State: 'declined', StateDescription: 'Отклонено' }], 'Отклонено'],
  [[{ State: 'pushSent' }], unknown],
  [undefined, 'Module vornet/pay-control not found'],
])('follows PayControl through %j', async (states, outcome) => {
  expect(await outcomeOf(setUp({}, [], states).confirmPayControl(new DocumentModelBase(), true))).toBe(
    outcome,
  );
});
