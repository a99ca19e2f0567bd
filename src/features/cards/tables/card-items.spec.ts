import { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { applySettings } from '@/core/settings';
import { CardModel, ProductActionService, ProductVisibilityService } from '@/products';
import { CardPlatesItemComponent } from '@/products/lists';
import { CardTableItemComponent } from './card-table-item';

async function draw(item: Type<unknown>, record: object) {
  const actions: string[] = [];
  TestBed.configureTestingModule({
    providers: [
      { provide: ProductVisibilityService, useValue: { getVisibilityOptions: () => ({ Value: {} }) } },
      {
        provide: ProductActionService,
        useValue: { handleProductAction: (_: unknown, action: string) => actions.push(action) },
      },
    ],
  });
  const fixture = TestBed.createComponent(item);
  fixture.componentRef.setInput('product', new CardModel({ currency: 'RUR', ...record }));
  await fixture.whenStable();
  return { element: fixture.nativeElement as HTMLElement, actions };
}

it.each([
  ['new', undefined],
  ['block', 'Карта заблокирована'],
  ['inactive', 'Карта заблокирована'],
  ['softblock', 'Карта временно заблокирована'],
  ['tmpblock', 'Карта временно заблокирована'],
])('the plate of a card that is %s says %s', async (status, notice) => {
  const { element } = await draw(CardPlatesItemComponent, { status });
  expect(element.querySelector('.tag')?.textContent).toBe(notice);
});

it('the row of a credit card names the next payment, and carries out its actions', async () => {
  applySettings({ history: { basic: { orderTypes: ['card_block_request'] } } });
  const creditInformation = {
    openDate: '2020-01-01',
    nextPaymentAmount: '1500.00',
    nextPaymentTerm: '2021-03-05',
  };
  const { element, actions } = await draw(CardTableItemComponent, { status: 'new', creditInformation });
  expect(element.textContent?.replace(/\s+/g, ' ')).toContain('Обязательный платёж: 1 500₽ до 05.03.2021');
  element.querySelectorAll('button').forEach((button) => button.click());
  expect(actions).toEqual(['payLoan', 'block_card']);
});
