import { Component, signal } from '@angular/core';
import { AmountValue } from '@/core/utilities';
import { ModalComponentBase } from '@/ui/dialogs';
import { TextareaControlComponent } from '@/ui/forms';
import {
  AccordionItemComponent,
  AlertComponent,
  BalanceFormatDirective,
  CurrencySignDirective,
  DateFormatPipe,
  UiButtonComponent,
} from '@/ui/kit';
import { DocumentReference } from '../kinds/document-identity';
import { DocumentRevokeRequest } from '../models/document-revoke-request';
import { RevokeCauseFormModel } from './revoke-cause-form-model';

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

/** Asks why a document is to be recalled. Whoever opened it sends the request and closes it. */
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
export class CancelDocumentModal extends ModalComponentBase<DocumentRevokeRequest> {
  protected readonly document = signal<RecalledDocument | undefined>(undefined);
  protected model!: RevokeCauseFormModel;

  initialize(document: RecalledDocument): void {
    this.model = new RevokeCauseFormModel(document.Id ?? '');
    this.document.set(document);
  }

  protected send(): void {
    if (this.model.Loading) {
      return;
    }
    if (this.model.checkValid()) {
      this.model.Loading = true;
      this.submit.next(this.model.toModel()!);
    } else {
      this.model.markAsTouched();
      this.model.focus('Cause');
    }
  }
}
