import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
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
