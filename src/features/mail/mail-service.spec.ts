import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { TestRequests, provideTestPhone } from '@/testing';
import { DateRange } from '@/ui/forms';
import { MailService } from './mail-service';

it.each([
  ['a list', [{ id: 1 }, { id: 2 }], ['1', '2']],
  ['a single letter', { caption: 'Тема', id: 1 }, ['1']],
  ['a list under a key', { document: [{ id: 1 }, { id: 2 }] }, ['1', '2']],
  ['nothing', null, []],
])('reads the letters of an answer that is %s', async (_, answer, ids) => {
  const requests = new TestRequests(({ url }) => (url.endsWith('fordates') ? answer : null));
  TestBed.configureTestingModule({ providers: [requests.providers, provideTestPhone({})] });
  const letters = await firstValueFrom(
    TestBed.inject(MailService).getInboxMessages(DateRange.getLastMonth()),
  );
  expect(letters.map(({ Id }) => Id)).toEqual(ids);
});

const forbidden = { errorCode: '3004', errorText: 'Нет прав' };

it.each<[string, unknown, string, unknown?]>([
  ['shows none', { document: [] }, 'deleted'],
  ['refuses to show it', { errorCode: '3014', errorText: 'Документ не найден' }, 'deleted'],
  [
    'still has it',
    { document: { id: 7, docType: 'mail2bank' } },
    'Сообщение не удалено. Попробуйте ещё раз.',
  ],
  ['says nothing', null, 'Удалено ли сообщение, покажет список сообщений.'],
  ['refuses everything', forbidden, 'Удалено ли сообщение, покажет список сообщений.'],
  ['refuses everything, the deletion too', forbidden, 'Нет прав', forbidden],
])('a letter whose deletion failed is looked for, and the bank %s', async (_, answer, outcome, refusal) => {
  const requests = new TestRequests(({ method }) => {
    if (method === 'DELETE' && !refusal) {
      throw new ErrorModel();
    }
    return method === 'DELETE' ? refusal : answer;
  });
  TestBed.configureTestingModule({ providers: [requests.providers, provideTestPhone({})] });
  const deletion = firstValueFrom(TestBed.inject(MailService).deleteMessage('7'));
  expect(
    await deletion.then(
      () => 'deleted',
      ({ ErrorText }: ErrorModel) => ErrorText,
    ),
  ).toBe(outcome);
});
