import type { Router } from '@angular/router';

/** Where the user reads what waits for their word in PayControl. */
export const payControlUrl = '/cabinet/documents/pay-control';

/** Whether that page is open or on its way. It lies over the one whose document it confirms, and leads back there. */
export function isPayControlOpen(router: Router): boolean {
  const urls = [router.url, `${router.currentNavigation()?.extractedUrl}`];
  return urls.some((url) => url.startsWith(payControlUrl));
}
