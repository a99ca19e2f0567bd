import { inject } from '@angular/core';
import { CanMatchFn, Router, UrlTree } from '@angular/router';
import { catchError, map, of } from 'rxjs';
import { SessionLock, lacksScreenLock } from '@/core/session';
import { Phone } from '@/platform';
import { LockLayer, ModalService } from '@/ui/dialogs';
import { SecurityService } from '@/user';

/** The page of the cabinet with whose address a development build was opened: it opens after the login. */
let developersPage: UrlTree | undefined;

/** Lets only those into the cabinet who proved in this run who they are. */
export const cabinetGuard: CanMatchFn = (_, { length }) => {
  const router = inject(Router);
  const phone = inject(Phone);
  const sessionLock = inject(SessionLock);
  const modalService = inject(ModalService);

  // Under the PIN lock the cabinet goes on with what the user began.
  const isInside = sessionLock.isUnlocked() || inject(LockLayer).isShown;
  if (isInside && router.url.startsWith('/cabinet')) {
    return true;
  }

  if (DEVELOPER_TOOLS && !router.navigated && length > 1) {
    developersPage = router.currentNavigation()?.extractedUrl;
  }

  return inject(SecurityService)
    .checkAuthorized()
    .pipe(
      map((isAuthorized) => {
        if (isAuthorized && sessionLock.isUnlocked()) {
          const page = developersPage;
          developersPage = undefined;
          return page ?? true;
        }
        return router.parseUrl(isAuthorized && phone.system !== 'web' ? '/pincode/login' : '/account');
      }),
      catchError((error: unknown) => {
        if (lacksScreenLock(error)) {
          return of(router.parseUrl('/secure-error'));
        }
        modalService.showError(error, 'Не удалось войти');
        return of(router.parseUrl('/account'));
      }),
    );
};
