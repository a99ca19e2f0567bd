import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { CardIndexDocumentModel } from '@/products';
import { CardIndexItem } from '../../items/card-index-item';
import { HistoryItemTransactionSimpleComponent } from './history-item-transaction-simple';

@Component({
  imports: [HistoryItemTransactionSimpleComponent],
  template: `<history-item-transaction-simple [model]="item" />`,
})
class Stays {
  readonly item = new CardIndexItem(
    new CardIndexDocumentModel({ id: '42', amount: 12_500_000, corrFullname: 'ИФНС', currCodeIso: 'RUR' }),
  );
}

@Component({ template: '' })
class Detail {}

it('shows what a document waits to pay, and opens its page beside the list', async () => {
  const account = [
    { path: ':id/stays', component: Stays },
    { path: ':id/detail/:stayId', component: Detail },
  ];
  TestBed.configureTestingModule({ providers: [provideRouter([{ path: 'account', children: account }])] });
  const page = await RouterTestingHarness.create('/account/7/stays');
  const row = page.routeNativeElement?.querySelector('button');
  expect(row?.textContent?.replaceAll('\u00a0', ' ')).toMatch(/ИФНС.*-12 млн\./s);
  row?.click();
  await vi.waitFor(() => expect(TestBed.inject(Router).url).toBe('/account/7/detail/42'));
});
