import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/common';
import { routeParameters } from '@/core/navigation';
import { DocumentIdentity, DocumentReference, DocumentType, findName } from '@/documents';
import { HistoryOrderSuccessComponent, OrderSuccessOptions } from '@/history/views';
import { ContentComponent } from '@/ui/shell';

/** The address of the page that follows a filed request. */
export function successPage({ DocType, Id }: DocumentReference): string {
  return `/cabinet/credit/success/${DocType}/${encodeURIComponent(Id ?? '')}`;
}

/** What came of a request for a credit or for an early repayment. */
@Component({
  selector: 'vn-credit-success-page',
  imports: [ContentComponent, HistoryOrderSuccessComponent],
  template: `
    <vn-content hideBg>
      <history-order-success [options]="successOptions" (toCabinet)="goToMainPage()" />
    </vn-content>
  `,
})
export class CreditSuccessPage {
  protected readonly successOptions = describe(routeParameters().params);

  private readonly navigation = inject(NavController);

  protected goToMainPage(): void {
    void this.navigation.navigateRoot('/cabinet');
  }
}

function describe({ type, id }: Readonly<Record<string, string | undefined>>): OrderSuccessOptions {
  const order = new DocumentIdentity('qorsaul', findName(DocumentType, type), id);
  return type === 'request_close_cred_velk'
    ? { order, title: 'Заявка создана' }
    : {
        order,
        title: 'Заявка на обратный звонок создана',
        nextStep: 'В ближайшее время с вами свяжется наш специалист',
      };
}
