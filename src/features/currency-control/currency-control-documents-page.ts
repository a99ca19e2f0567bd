import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { Subject, exhaustMap, filter, map, timer } from 'rxjs';
import { DocumentIdentity, DocumentType } from '@/documents';
import { SimpleCorporateHistoryListComponent } from '@/history/views';
import { ContentMenuComponent } from '@/ui/dialogs';
import { ActionButtonModel } from '@/ui/kit';
import { PageComponent } from '@/ui/shell';

const applicationKinds: readonly DocumentType[] = [
  'dealpass_contr_181',
  'dealpass_cred_181',
  'dealpass_close_181',
  'dealpass_renew_181',
  'inq_curr_181',
  'doc_transit_pay_doc',
  'inq_conf_181',
];

/** By the action code, which also names the entry's icon. */
const newDocuments: Readonly<Record<string, { title: string; path: string }>> = {
  'contract-create': { title: 'Заявление о постановке контракта на учет', path: 'create/contract-create' },
  credit: { title: 'Заявление о постановке кредитного договора на учет', path: 'create/credit' },
  'contract-renew': { title: 'Заявление о внесении изменений в контракт', path: 'renew' },
  close: { title: 'Заявление о снятии контракта с учета', path: 'close' },
  curr: { title: 'Сведения о валютных операциях', path: 'curr' },
  conf: { title: 'Справка о подтверждающих документах', path: 'conf' },
  transit: { title: 'Распоряжение на списание средств с транзитного счета', path: 'transit' },
};

/** Milliseconds that the menu gets to close before the form opens. */
const closingTime = 500;

/** What the company has written to currency control, and the menu of new documents. */
@Component({
  selector: 'vn-currency-control-documents-page',
  imports: [ContentMenuComponent, PageComponent, SimpleCorporateHistoryListComponent],
  template: `
    <vn-page title="Валютный контроль">
      <vn-content-menu page-menu [model]="contextMenu" (toAction)="chosen.next($event)" />
      <div class="stack">
        <h2 class="stack__title">Документы в банк</h2>
        <vn-simple-corporate-history-list [options]="options" />
      </div>
    </vn-page>
  `,
})
export class CurrencyControlDocumentsPage {
  protected readonly contextMenu = Object.entries(newDocuments).map(
    ([action, { title }]) => new ActionButtonModel(action, title),
  );
  protected readonly options = {
    docParams: applicationKinds.map((kind) => new DocumentIdentity('qorsaul_curr', kind)),
  };
  protected readonly chosen = new Subject<string>();

  private readonly router = inject(Router);

  constructor() {
    this.chosen
      .pipe(
        exhaustMap((action) => {
          const here = this.router.url;
          return timer(closingTime).pipe(
            filter(() => this.router.url === here),
            map(() => newDocuments[action].path),
          );
        }),
        takeUntilDestroyed(),
      )
      .subscribe((path) => void this.router.navigateByUrl(`/cabinet/currency-control/${path}`));
  }
}
