/*
 * Raises a fault beside an empty page while another error dialog is open, and follows the titles
 * on the screen. Fake timers stand in for the delay of `explainUndrawnPages`.
 */
import { TestBed } from '@angular/core/testing';
import { AppErrorHandler } from '@/core/errors';
import { ModalService } from '@/ui/dialogs';
import { explainUndrawnPages } from './undrawn-pages';

it('tells of an empty page once the failure before it is read', async () => {
  vi.useFakeTimers();
  const emptyPage = document.createElement('page-content');
  // `findEmptyPage` wants a page that has a rectangle but no text; both are given by hand.
  Object.assign(emptyPage, { innerText: '', getClientRects: () => [{}] });
  document.body.append(emptyPage);
  const titles = async () => {
    // 3000 ms outlast the patience of 2000.
    await vi.advanceTimersByTimeAsync(3000);
    return [...document.querySelectorAll('.dialog-layers h2')].map(({ textContent }) => textContent?.trim());
  };
  // Must come before the fault, which is not repeated for late subscribers.
  TestBed.runInInjectionContext(explainUndrawnPages);

  TestBed.inject(AppErrorHandler).OnFault.next();
  const failure = TestBed.inject(ModalService).showError('Счёт закрыт.', 'Отказ');
  expect(await titles()).toEqual(['Отказ']);
  failure?.instance.closeLayer();
  expect(await titles()).toEqual(['Не удалось показать страницу']);
  vi.useRealTimers();
});
