import { Component, computed, input } from '@angular/core';
import { DateUtils } from '@/core/utilities';
import { DocumentModelBase, RecalledDocument } from '@/documents';
import { ModalComponentBase } from '@/ui/dialogs';
import { DetailRow, ProductInfoTableComponent } from '@/ui/kit';
import { PaymentReceiptComponent } from './payment-receipt';

/** When and why a payment was recalled, and the payment itself. */
@Component({
  selector: 'vn-recall-receipt-modal',
  imports: [PaymentReceiptComponent, ProductInfoTableComponent],
  template: `
    <header class="modal__header"><h2 class="modal__title">Заявление на отзыв</h2></header>
    <div class="modal__content stack">
      <vn-product-info-table [model]="rows()" />
      <vn-payment-receipt heading="Отзываемый документ" [source]="document()" (cancel)="cancel.next()" />
    </div>
  `,
})
export class RecallReceiptModal extends ModalComponentBase<void> {
  /** The document, or its row of the history. */
  readonly item = input.required<RecalledDocument & { Model?: DocumentModelBase }>();

  protected readonly document = computed(() => {
    const item = this.item();
    return item instanceof DocumentModelBase ? item : item.Model;
  });
  protected readonly rows = computed(() => {
    const { DeclineStamp, DeclineInfo } = this.document()?.Status ?? {};
    const rows = {
      Дата: DateUtils.toShortDate(DeclineStamp),
      '№ заявления': this.item().Id,
      Причина: DeclineInfo,
    };
    return Object.entries(rows).flatMap(([title, value]) => (value ? [new DetailRow(title, value)] : []));
  });
}
