import { Component } from '@angular/core';
import { AmountValue } from '@/core/utilities';
import { TextareaControlComponent } from '@/ui/forms/basic';
import {
  AccordionItemComponent,
  AlertComponent,
  BalanceFormatDirective,
  CurrencySignDirective,
  DateFormatPipe,
  UiButtonComponent,
} from '@/ui/kit';
import { DocumentReference } from '../kinds/document-identity';
import { RecallDialogBase } from './recall-dialog-base';

/** A document as lists show it; only its identity has to be known. */
export interface RecalledDocument extends DocumentReference {
  readonly MoneyAmount?: AmountValue;
  readonly ContragentName?: string;
  readonly StatusCaption?: string;
  readonly SignStatusCaption?: string;
  readonly FromAccount?: string;
  readonly Description?: string;
  readonly DocDate?: Date;
  readonly FullName?: string;
}

/** Asks why a payment is to be recalled. */
@Component({
  selector: 'cm-cancel-document',
  imports: [
    AccordionItemComponent,
    AlertComponent,
    BalanceFormatDirective,
    CurrencySignDirective,
    DateFormatPipe,
    TextareaControlComponent,
    UiButtonComponent,
  ],
  templateUrl: './cancel-document-modal.html',
})
export class CancelDocumentModal extends RecallDialogBase<RecalledDocument> {}
