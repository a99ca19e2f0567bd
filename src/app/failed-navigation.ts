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
  if (!(await isReleaseReplaced())) {
    modalService.showError('Не удалось открыть страницу. Проверьте подключение и повторите попытку.');
    return;
  }
  const isAgreed = await modalService.confirm({
    title: 'Вышло обновление',
    message:
      'Чтобы открыть эту страницу, обновите приложение и войдите снова. Несохранённые данные пропадут.',
    yes: 'Обновить',
    no: 'Не сейчас',
  });
  if (isAgreed) {
    location.reload();
  }
}

/** A new release starts with another script, and the server has the pages of the newest alone. */
async function isReleaseReplaced(): Promise<boolean> {
  const script = document.querySelector('script[type=module]')?.getAttribute('src');
  try {
    const start = await fetch(document.baseURI, { cache: 'no-store' });
    return !!script && start.ok && !(await start.text()).includes(script);
  } catch {
    return false;
  }
}
