import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { provideTestPhone } from '@/testing';
import { PushMessagingService } from './push-messaging-service';

it('gives each notice to one listener, also those that were there before the start', () => {
  const notices = of({ id: '1', type: 'PayControl' }, { id: '2', type: 'news' }, { id: '3' });
  TestBed.configureTestingModule({ providers: [provideTestPhone({ push: { notices } })] });
  const dispatcher = TestBed.inject(PushMessagingService);
  const heard: string[] = [];
  dispatcher.unclaimed.subscribe(({ id }) => heard.push(`rest ${id}`));
  dispatcher.claim(/paycontrol/i).subscribe(({ id }) => heard.push(`claimed ${id}`));
  dispatcher.start();
  expect(heard).toEqual(['claimed 1', 'rest 2', 'rest 3']);
});

it('asks the user once for all who want to know, again after a refusal, and never after a withdrawal', async () => {
  const answers = [false, true];
  const askPermission = vi.fn(() => Promise.resolve(answers.shift()!));
  const push = { isPermitted: () => Promise.resolve(false), askPermission };
  TestBed.configureTestingModule({ providers: [provideTestPhone({ push })] });
  const ask = () => firstValueFrom(TestBed.inject(PushMessagingService).initPermission());
  expect(await Promise.all([ask(), ask()])).toEqual([false, false]);
  expect(await ask()).toBe(true);
  expect(await ask()).toBe(false);
  expect(askPermission).toHaveBeenCalledTimes(2);
});
