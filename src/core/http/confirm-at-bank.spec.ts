import { EMPTY, Observable, firstValueFrom, of, throwError } from 'rxjs';
import { confirmAtBank } from './confirm-at-bank';
import { ErrorModel } from './error-model';

const lost = throwError(() => new ErrorModel());
const refused = throwError(() => ErrorModel.create('Нельзя', 7));
const texts = { notDone: 'Не сделано', unknown: 'Неизвестно' };

it.each<[string, Observable<unknown>, Observable<boolean>, string | undefined]>([
  ['lost answer', lost, of(true), undefined],
  ['empty answer', of(null), of(false), 'Не сделано'],
  ['lost answer', lost, of(false), 'Не сделано'],
  ['lost answer', lost, lost, 'Неизвестно'],
  ['second request that is refused', refused, of(true), undefined],
  ['refusal', refused, of(false), 'Нельзя'],
  ['refusal', refused, EMPTY, 'Нельзя'],
  ['request that was dropped with its company', EMPTY, of(true), 'Неизвестно'],
])('a %s is judged by what the bank has: %#', async (_, request, isDone, text) => {
  const outcome = firstValueFrom(request.pipe(confirmAtBank(() => isDone, texts)));
  const failure = await outcome.catch(({ ErrorText = 'Без объяснения' }: ErrorModel) => ErrorText);
  expect(failure).toBe(text);
});
