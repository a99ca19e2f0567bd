/*
 * Renders a load that ended with an error and no value, and checks the title and the number of
 * buttons. A plain error ends in the failure block with its retry button; one that counts as not
 * found shows its own text and no button.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ErrorModel } from '@/core/http';
import { LoadedComponent } from './loaded';

it.each([
  [ErrorModel.create('Сбой'), 'Не удалось загрузить карту', 1],
  [ErrorModel.notFound('Карта не найдена'), 'Карта не найдена', 0],
  [ErrorModel.create('Документ не найден', 3014), 'Документ не найден', 0],
])('offers another try only where it can help: %#', async (failure, title, tries) => {
  // Declared inside the test so that its data can return this case's failure.
  @Component({
    imports: [LoadedComponent],
    template: `<vn-loaded [data]="data" failedTitle="Не удалось загрузить карту" />`,
  })
  class Page {
    readonly data = { value: () => undefined, error: () => failure, isLoading: () => false, load: () => {} };
  }
  const page = TestBed.createComponent(Page);
  await page.whenStable();
  const element: HTMLElement = page.nativeElement;
  expect(element.textContent).toContain(title);
  expect(element.querySelectorAll('button')).toHaveLength(tries);
});
