import { TestBed } from '@angular/core/testing';
import { NEVER, throwError } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { CredentialsStore } from '@/core/http';
import { SessionLock, UserCredentialsService } from '@/core/session';
import { BaseUserService } from './base-user-service';

it('locks at once, but forgets the user only after the last requests, for which it waits briefly even when one fails', async () => {
  vi.useFakeTimers();
  TestBed.configureTestingModule({
    providers: [{ provide: CredentialsStore, useExisting: UserCredentialsService }],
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
  expect(forget).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1000);
  expect(forget).toHaveBeenCalledOnce();
  vi.useRealTimers();
});
