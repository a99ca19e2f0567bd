import { TestBed } from '@angular/core/testing';
import { NEVER, concat, concatMap, defer, of } from 'rxjs';
import { CodeDialogService } from './code-dialog-service';
import { CodeRequest } from './code-dialog';
import { ConfirmationLoop } from './confirmation-loop';
import { ConfirmationRequest } from './confirmation-request';

it('checks the code against the request that came with the last SMS', () => {
  /** Types a wrong code, lets a new one come, and types that. */
  const ask = ({ check, model, renew }: CodeRequest) =>
    concat(
      defer(() => check(model)),
      defer(renew).pipe(concatMap((renewed) => check(renewed))),
    );
  TestBed.configureTestingModule({ providers: [{ provide: CodeDialogService, useValue: { ask } }] });
  const requests: ConfirmationRequest[] = [];
  const confirmed = vi.fn();
  TestBed.inject(ConfirmationLoop)
    .run({
      title: 'Подтверждение операции',
      ask: () => {
        requests.push(new ConfirmationRequest('7', { type: 'INPUT_CODE' }));
        return of(requests.at(-1)!);
      },
      check: ({ SecurityModel }) => {
        SecurityModel.Success = SecurityModel === requests[1]?.SecurityModel;
        return of(undefined);
      },
    })
    .subscribe(confirmed);
  expect(confirmed).toHaveBeenCalledOnce();
});

it.each([
  ['before it asks for a code', 0],
  ['while a wrong code is checked', 1],
])('fails for a user who leaves the page %s', (_, asked) => {
  let isHere = true;
  const ask = vi.fn(() => {
    isHere = false;
    return of(false);
  });
  TestBed.configureTestingModule({ providers: [{ provide: CodeDialogService, useValue: { ask } }] });
  const failed = vi.fn();
  TestBed.inject(ConfirmationLoop)
    .run({
      title: 'Подтверждение операции',
      ask: () => {
        isHere = asked > 0;
        return of(new ConfirmationRequest('7', { type: 'INPUT_CODE' }));
      },
      check: () => NEVER,
      isStillHere: () => isHere,
    })
    .subscribe({ error: failed });
  expect(failed).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({ ErrorText: expect.stringContaining('Вы ушли со страницы') as string }),
  );
  expect(ask).toHaveBeenCalledTimes(asked);
});
