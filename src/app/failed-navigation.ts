import { ErrorHandler, inject } from '@angular/core';
import { NavigationError, RedirectCommand, Router } from '@angular/router';
import { ModalService } from '@/ui/dialogs';

/** The router's code for an address without a page. */
const unknownAddress = 4002;

/**
 * Pages are loaded when they are first opened: in a browser that needs the connection, and the release that the app was
 * started from. An address that nothing answers to, as in an old bookmark, leads to the start.
 */
export function explainFailedNavigation({ error }: NavigationError): RedirectCommand | void {
  if ((error as { code?: number }).code === unknownAddress) {
    return new RedirectCommand(inject(Router).parseUrl('/'));
  }
  // The page may have come and be faulty.
  inject(ErrorHandler).handleError(error);
  void explainMissingPage(inject(ModalService));
}

async function explainMissingPage(modalService: ModalService): Promise<void> {
  if (!(await isServerThere())) {
    // Nothing of another try: the page was to tell of a payment that is sent.
    modalService.showError('Проверьте подключение.', 'Не удалось открыть страницу');
    return;
  }
  // A new release has taken the place of the page's script, or the connection failed for a moment: browsers don't ask
  // again for a script that they couldn't load.
  const isAgreed = await modalService.confirm({
    title: 'Не удалось открыть страницу',
    message: 'Обновите приложение и войдите снова. Несохранённые данные пропадут.',
    yes: 'Обновить',
    no: 'Не сейчас',
  });
  if (isAgreed) {
    location.reload();
  }
}

async function isServerThere(): Promise<boolean> {
  try {
    return (await fetch(document.baseURI, { cache: 'no-store' })).ok;
  } catch {
    return false;
  }
}
