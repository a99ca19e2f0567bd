import { TestBed } from '@angular/core/testing';
import { NEVER, throwError } from 'rxjs';
import { Dialogs } from '@/core/dialogs';
import { GlobalEventService } from '@/core/events';
import { CredentialsStore } from '@/core/http';
import { SessionLock, UserCredentialsService } from '@/core/session';
import { BaseUserService } from './base-user-service';

it('locks at once, but forgets the user only after the last requests, for which it waits briefly even when one fails', async () => {
  vi.useFakeTimers();
  const endWait = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: CredentialsStore, useExisting: UserCredentialsService },
      { provide: Dialogs, useValue: { showWait: () => endWait } },
    ],
  });
  const userService = TestBed.inject(BaseUserService);
  const sessionLock = TestBed.inject(SessionLock);
  const forget = vi.fn();
  TestBed.inject(GlobalEventService).onUnauthorize().subscribe(forget);
  const sayGoodbye = vi.fn(() => NEVER);
  userService.beforeLogout(() => throwError(() => 'offline'));
  userService.beforeLogout(sayGoodbye);

  sessionLock.unlock('login');
  userService.logout();
  expect(sessionLock.isUnlocked()).toBe(false);
  expect(sayGoodbye).toHaveBeenCalledOnce();
  await vi.advanceTimersByTimeAsync(2500);
  expect([forget.mock.calls, endWait.mock.calls]).toEqual([[], []]);
  await vi.advanceTimersByTimeAsync(1000);
  expect(forget).toHaveBeenCalledOnce();
  expect(endWait).toHaveBeenCalledOnce();
  vi.useRealTimers();
});
