import { Component, computed, inject, input, output } from '@angular/core';
import { DocumentActionService, DocumentModelBase } from '@/documents';
import { StatementLine } from '@/history';
import { DateFormatPipe, UiButtonComponent } from '@/ui/kit';
import { toReceipt } from './receipt';
import { toBoxes } from './receipt-boxes';

/** A payment order with the boxes that it has on paper. `data-box` is a box's number in the form. */
@Component({
  selector: 'vn-payment-receipt',
  imports: [DateFormatPipe, UiButtonComponent],
  templateUrl: './payment-receipt.html',
  styleUrl: './payment-receipt.css',
  host: { class: 'stack' },
})
export class PaymentReceiptComponent {
  readonly source = input<DocumentModelBase | StatementLine>();
  readonly heading = input('Просмотр документа');

  readonly cancel = output<void>();

  protected readonly receipt = computed(() => toReceipt(this.source()));
  protected readonly boxes = computed(() => toBoxes(this.receipt()));
  protected readonly isForBudget = computed(() => this.receipt().Tax.some(Boolean));

  private readonly documentActions = inject(DocumentActionService);

  protected print(): void {
    this.documentActions.printDocument(this.receipt().Id ?? '');
  }
}
