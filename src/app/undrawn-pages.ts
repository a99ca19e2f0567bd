import { inject } from '@angular/core';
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
        const text = 'Вернитесь назад и попробуйте открыть её ещё раз.';
        // The framework may stop at the page that fails, and would draw no dialog after it.
        modalService.showError(text, 'Не удалось показать страницу')?.changeDetectorRef.detectChanges();
      }
    }, patience),
  );
}

function findEmptyPage(): HTMLElement | undefined {
  const bodies = [...document.querySelectorAll<HTMLElement>('page-content')];
  return bodies.find((body) => body.getClientRects().length && !body.innerText.trim());
}
