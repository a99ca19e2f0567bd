import { Provider } from '@angular/core';
import { NEVER, of } from 'rxjs';
import { UserPresence } from '@/core/session';

/** A user who reads at once what the app tells, as long as `isPresent` says so. */
export function provideTestPresence(isPresent = () => true): Provider {
  return {
    provide: UserPresence,
    useValue: { whenRead: () => (isPresent() ? of(undefined) : NEVER) },
  };
}
