import { HttpErrorResponse, HttpHeaders, HttpResponse } from '@angular/common/http';
import { EmptyError, firstValueFrom, of } from 'rxjs';
import { applySettings } from '@/core/settings';
import { ErrorCodeKind } from './error-code-kind';
import { ErrorModel } from './error-model';
import { OperationResult, readData } from './operation-result';

const answer = (Data: unknown) => ({ StatusCode: 200, Headers: new HttpHeaders(), Data });
const refusal = (status: number, error: unknown) =>
  new HttpErrorResponse({ status, error, statusText: 'Forbidden' });

it.each([
  ['Ошибка', { ErrorText: 'Ошибка', ErrorCode: ErrorCodeKind.Unknown }],
  [
    { errorCode: '3007', errorText: 'Подпись' },
    { ErrorCode: 3007, ErrorText: 'Подпись' },
  ],
  [{ errorCode: '', errorText: 't' }, { ErrorCode: 0 }],
  [{}, { ErrorText: 'Неизвестная ошибка' }],
  [undefined, { ErrorText: 'Неизвестная ошибка' }],
  // Dialogs then show their general text.
  [new TypeError('x is no function'), { ErrorText: undefined, IsUnanswered: true }],
  // A request that was dropped may have reached the bank.
  [new EmptyError(), { ErrorText: undefined, IsUnanswered: true }],
  // The text of the status is no warning that a user could accept.
  [refusal(403, { errorCode: 1005 }), { ErrorCode: 1005, StatusCode: 403, WarningText: '' }],
  [refusal(500, 'Bad credentials'), { ErrorCode: undefined, Data: 'Bad credentials' }],
  [new HttpResponse({ body: '{"errorCode":"3004","errorText":"t"}' }), { ErrorCode: 3004, StatusCode: 200 }],
  [new HttpResponse({ body: '<html>' }), { ErrorCode: 0, ErrorText: 'Неизвестная ошибка' }],
])('makes a model of %o', (failure, expected) => {
  const model = ErrorModel.safeCast(failure);
  expect(model).toMatchObject({ ...expected, OriginError: failure });
  expect(ErrorModel.safeCast(model)).toBe(model);
});

it("shows the app's own texts where the settings ask for them", () => {
  const record = { errorCode: 1005, errorText: 'Server' };
  expect(new ErrorModel(record).SetCustomText().ErrorText).toBe('Server');

  applySettings({ error: { useCustomErrorMessage: true, unusedCustomErrorMessageForCodes: ['3000'] } });
  expect(new ErrorModel(record).SetCustomText()).toMatchObject({
    ErrorText: expect.stringContaining('Ваш профиль заблокирован'),
    ErrorTitle: '',
  });
  expect(new ErrorModel({ ...record, errorCode: 3000 }).SetCustomText().ErrorText).toBe('Server');
  expect(ErrorModel.safeCast(refusal(401, 'Bad credentials'))).toMatchObject({
    ErrorCode: 1000,
    ErrorText: expect.stringContaining('Caps Lock'),
  });
  applySettings({ error: { useCustomErrorMessage: false } });
});

it.each([
  [
    { errorCode: '3000', errorText: 'Нет прав' },
    { ErrorCode: 3000, ErrorText: 'Нет прав' },
  ],
  [{ errorText: 'Отказано' }, { ErrorCode: 0, ErrorText: 'Отказано', IsUnanswered: false }],
  [{ errorCode: '3000' }, { ErrorCode: 3000 }],
])('takes %o in a successful answer for a refusal', async (Data, expected) => {
  expect(OperationResult.handleResponse(answer(Data))).toMatchObject({
    IsSuccess: false,
    ErrorModel: expected,
  });
  await expect(firstValueFrom(readData(of(answer(Data))))).rejects.toMatchObject(expected);
});

it('gives the result of a successful answer', () => {
  const read = OperationResult.handleResponseWithMap(answer(['a']), (list) => (list as string[]).length);
  expect(read).toMatchObject({ IsSuccess: true, Result: 1 });
  expect(OperationResult.handleResponse(answer('errorCode')).IsSuccess).toBe(true);
  expect(new OperationResult().error().ErrorModel?.ErrorText).toBe('Во время операции произошла ошибка');
});
