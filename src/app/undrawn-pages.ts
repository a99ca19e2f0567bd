import { inject } from '@angular/core';
import { first } from 'rxjs';
import { AppErrorHandler } from '@/core/errors';
import { ModalService } from '@/ui/dialogs';

/** Milliseconds after a fault in which a page may still come. */
const patience = 2000;

/** A fault while a page is drawn leaves it empty, or waiting for ever. Then the user is told, once for each page. */
export function explainUndrawnPages(): void {
  const modalService = inject(ModalService);
  const explained = new WeakSet<Element>();
  inject(AppErrorHandler).OnFault.subscribe(() =>
    setTimeout(() => {
      const page = findEmptyPage();
      if (page && !explained.has(page)) {
        explained.add(page);
        const title = 'Не удалось показать страницу';
        // The framework may stop at the page that fails, and would draw no dialog after it.
        modalService.onMessage
          .pipe(first(({ instance }) => instance.title === title))
          .subscribe(({ changeDetectorRef }) => changeDetectorRef.detectChanges());
        modalService.showError('Вернитесь назад и попробуйте открыть её ещё раз.', title);
      }
    }, patience),
  );
}

function findEmptyPage(): HTMLElement | undefined {
  const bodies = [...document.querySelectorAll<HTMLElement>('page-content')];
  return bodies.find((body) => body.getClientRects().length && !body.innerText.trim());
}
