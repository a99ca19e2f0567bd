import { Router } from '@angular/router';

/** Notes the page that the user is on. The returned function tells, when a late answer comes, whether they still are. */
export function markPage(router: Router): () => boolean {
  const { url } = router;
  return () => router.url === url && !router.currentNavigation();
}
