import { inject } from '@angular/core';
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
  void explainMissingPage(inject(ModalService));
}

async function explainMissingPage(modalService: ModalService): Promise<void> {
  if (!(await isServerThere())) {
    modalService.showError('Не удалось открыть страницу. Проверьте подключение и повторите попытку.');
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
