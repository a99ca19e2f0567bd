import { inject } from '@angular/core';
import { CanActivateFn, Router } from '@angular/router';
import { catchError, map, of } from 'rxjs';
import { SessionLock } from '@/core/session';
import { Phone } from '@/platform';
import { SecurityService } from '@/user';

/** Lets only known users into the cabinet; on a phone, only after they proved in this run who they are. */
export const cabinetGuard: CanActivateFn = () => {
  const router = inject(Router);
  const phone = inject(Phone);
  const sessionLock = inject(SessionLock);

  return inject(SecurityService)
    .checkAuthorized()
    .pipe(
      catchError(() => of(false)),
      map((isAuthorized) => {
        if (!isAuthorized) {
          return router.parseUrl('/account');
        }
        return phone.system === 'web' || sessionLock.isUnlocked() || router.parseUrl('/pincode/login');
      }),
    );
};
