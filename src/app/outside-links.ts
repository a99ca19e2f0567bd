import { inject } from '@angular/core';
import { Phone } from '@/platform';

/**
 * Links to other places never replace the app, or what the user has filled in would be gone. This holds for the
 * templates as for the texts of the bank; a link that the app follows itself has been taken care of before.
 */
export function openLinksOutside(): void {
  const { browser } = inject(Phone);
  document.addEventListener('click', (event) => {
    const link = (event.target as Element).closest<HTMLAnchorElement>('a[href]');
    if (!link || event.defaultPrevented || !/^https?:$/.test(link.protocol)) {
      return;
    }
    event.preventDefault();
    // An address like "#" means nothing here, where the page's own address has a meaning.
    if (!link.getAttribute('href')!.startsWith('#')) {
      browser.open(link.href, '_system');
    }
  });
}
