import { TestBed } from '@angular/core/testing';
import { NEVER, of } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { CabinetEntry } from '@/core/session';
import { ChatParameters } from '@/platform';
import { TestRequests, provideTestPhone } from '@/testing';
import { UserService } from '@/user';
import { WebChatService } from './web-chat-service';

it('closes a start that answers after the company has changed, before it starts the next', async () => {
  const calls: string[] = [];
  const answers: (() => void)[] = [];
  const requests: TestRequests = new TestRequests(() => ({ hash: `${requests.sent.length}`, expires: '77' }));
  const start = ({ visitorFields: { hash, expires } }: ChatParameters) => {
    calls.push(`start ${hash} ${expires + 1}`);
    return new Promise<void>((answer) => answers.push(answer));
  };
  const close = async () => void calls.push('close');
  TestBed.configureTestingModule({
    providers: [
      requests.providers,
      provideTestPhone({
        chat: {
          start,
          close,
          unreadCount: async () => 3,
          unread: NEVER,
          operatorTyping: NEVER,
          confirmations: NEVER,
        },
      }),
      { provide: CabinetEntry, useValue: { onEnter: of('login') } },
      { provide: UserService, useValue: { getOrganization: () => of({}) } },
    ],
  });
  const service = TestBed.inject(WebChatService);
  service.start();
  await vi.waitUntil(() => answers.length === 1);

  TestBed.inject(GlobalEventService).setCompany('2');
  answers[0]();
  await vi.waitUntil(() => answers.length === 2);
  expect(service.chatWasInited()).toBe(false);

  answers[1]();
  await vi.waitUntil(() => service.newMessages() === 3);
  expect(calls).toEqual(['start 1 78', 'close', 'start 2 78']);
});
