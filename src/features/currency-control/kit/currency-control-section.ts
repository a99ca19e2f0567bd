/*
 * Lists the bank's currency notices and the company's contracts on one page, and turns each button
 * into a print request or a route to a form. Two loaders feed the template, one for the notices
 * and one for the contracts, and each has its own failed and empty titles. A notice's buttons come
 * from its model and report back through `act`, while buttons under a contract call `open`
 * directly. Both ways end in `open`, which builds the address, except for printing.
 */
import { Component, inject } from '@angular/core';
import { Router } from '@angular/router';
import { forkJoin, map } from 'rxjs';
import { DocumentActionService } from '@/documents';
import { DetailsActionComponent, MoneyComponent, UiButtonComponent } from '@/ui/kit';
import { LoadedComponent } from '@/ui/shell';
import { Sample, SectionPage } from '@/ui/showcase';
import { CompanyData } from '@/user';
import { CurrencyReceiptNoticeModel } from '../notices/currency-receipt-notice-model';
import { NoticeCardComponent } from '../notices/notice-card';
import { ContractDocumentsService } from '../service/contract-documents-service';
import { CurrencyControlService } from '../service/currency-control-service';

/** The bank's notices with their buttons, and the contracts with what is booked under them. Each leads to its form. */
@Component({
  selector: 'vn-currency-control-section',
  imports: [
    DetailsActionComponent,
    LoadedComponent,
    MoneyComponent,
    NoticeCardComponent,
    Sample,
    SectionPage,
    UiButtonComponent,
  ],
  template: `
    <vn-section title="Валютный контроль">
      <vn-loaded [data]="notices" failedTitle="Не удалось загрузить уведомления" emptyTitle="Уведомлений нет">
        @for (notice of notices.value(); track notice.Id) {
          <vn-sample [title]="'Уведомление № ' + notice.DocNumber">
            <vn-notice-card [notice]="notice" />
            <details-action [model]="notice.ActionButtons" (toAction)="act(notice, $event)" />
          </vn-sample>
        }
      </vn-loaded>
      <vn-loaded [data]="contracts" failedTitle="Не удалось загрузить контракты" emptyTitle="Контрактов нет">
        @for (contract of contracts.value(); track contract.Id) {
          <vn-sample [title]="contract.CorrName + ' ' + contract.DpNumWithMask">
            @for (payment of contract.PaymentDealPass; track $index) {
              <p>
                {{ payment.DocDateString }} {{ payment.TypeTitle }}
                <vn-money [amount]="payment.PaymentAmount" [currency]="payment.CurrencyPayment" />
              </p>
            }
            @for (document of contract.Documents; track document.Id) {
              <vn-ui-button type="link" (onClick)="open('conf/new?gtdId=', document.Id)">
                {{ document.DocName }} {{ document.DocNumber }}
              </vn-ui-button>
            }
            <vn-ui-button type="link" (onClick)="open('curr/new?contractId=', contract.Id)">
              Сведения по контракту
            </vn-ui-button>
          </vn-sample>
        }
      </vn-loaded>
    </vn-section>
  `,
})
export class CurrencyControlSection {
  /**
   * `forkJoin` gives its result once both requests have completed, so notices of transfers come
   * first and receipts after them, whichever answer arrives sooner. If either request fails, the
   * whole load fails and neither list shows.
   */
  protected readonly notices = new CompanyData({
    load: () =>
      forkJoin([this.service.getTransferToTransit(), this.service.getReceiptNonResidents()]).pipe(
        map((lists) => lists.flat()),
      ),
  });
  protected readonly contracts = new CompanyData({ load: () => this.joined.getContractListWithDocuments() });

  /**
   * The loaders above read `service` and `joined` inside arrow functions, so these fields may
   * stand below them as long as no load runs before the component is constructed.
   */
  private readonly service = inject(CurrencyControlService);
  private readonly joined = inject(ContractDocumentsService);
  private readonly actions = inject(DocumentActionService);
  private readonly router = inject(Router);

  /**
   * The action is the name that the notice's model gave its button: `print`, `write_off` or
   * `inq_curr`. A notice without an id passes on an empty string.
   */
  protected act({ Id = '' }: CurrencyReceiptNoticeModel, action: string): void {
    if (action === 'print') {
      this.actions.printDocument(Id);
    } else {
      // Anything but `write_off` leads to the certificate form, so a new kind of button needs its
      // own branch here.
      this.open(action === 'write_off' ? 'transit;transitId=' : 'curr/new?receiptId=', Id);
    }
  }

  /**
   * The path must end right where the id belongs, because the two are simply joined. The id is
   * encoded so that its characters can't break the route: `transit;transitId=` with `a/b` gives
   * `transit;transitId=a%2Fb`.
   */
  protected open(path: string, id: string): void {
    void this.router.navigateByUrl(`/cabinet/currency-control/${path}${encodeURIComponent(id)}`);
  }
}
