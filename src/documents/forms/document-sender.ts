import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { DocumentEndpoints } from '@/core/settings';
import { escapeHtml, firstValueIfAny } from '@/core/utilities';
import { ModalButtonModel, ModalService } from '@/ui/dialogs';
import { SignDocumentService, SigningOutcome } from '../contracts/sign-document-service';
import { DocumentService } from '../service/document-service';
import { DocumentFormModelBase } from './document-form-model-base';
import { Sending } from './form-actions';

/** The bank's answer to somebody who may sign documents but not send them. */
const mayNotSend = 3004;

/** Lets the user sign the saved documents of forms, and hands them to the bank. What is signed isn't signed again. */
@Injectable({ providedIn: 'root' })
export class DocumentSender {
  private readonly signingService = inject(SignDocumentService);
  private readonly documentService = inject(DocumentService);
  private readonly modalService = inject(ModalService);

  /** What forms said whose document has a signature, or may have one, but isn't sent. */
  private readonly signed = new WeakMap<DocumentFormModelBase, string>();

  /** The bank has a signature from an earlier try, on what the form still says: only sending is left. */
  async isSigned(form: DocumentFormModelBase): Promise<boolean> {
    const isSame = this.signed.has(form) && this.signed.get(form) === read(form);
    const isSigned = isSame && !!(await firstValueIfAny(this.documentService.areSigned(form)));
    if (isSigned) {
      this.signed.delete(form);
    }
    return isSigned;
  }

  async sign(form: DocumentFormModelBase): Promise<SigningOutcome | undefined> {
    const outcome = await firstValueIfAny(this.signingService.openSigning(form));
    if (outcome === 'unknown') {
      this.signed.set(form, read(form));
    }
    return outcome;
  }

  /** Hands the signed document to the bank. If the bank doesn't take it, the user reads why. */
  async send(form: DocumentFormModelBase): Promise<Sending> {
    const { IsSuccess, ErrorModel: error } = await firstValueFrom(this.documentService.sendDocuments(form));
    if (IsSuccess) {
      return 'sent';
    }
    const isForbidden = error?.ErrorCode === mayNotSend;
    if (error?.IsUnanswered) {
      await this.explain('Банк не ответил', 'Документ подписан. Отправлен ли он, покажет его статус.');
    } else if (!isForbidden) {
      await this.explain('Документ подписан, но не отправлен в Банк', error?.ErrorText);
    } else if (DocumentEndpoints.Instance.DocumentOptions.ShowModalErrrorSend) {
      await this.explain('Недостаточно прав', error?.ErrorText);
    }
    this.signed.set(form, read(form));
    return isForbidden ? 'forbidden' : 'refused';
  }

  private async explain(title: string, reason?: string): Promise<void> {
    const text = escapeHtml(reason || 'Не удается отправить один или более документов в банк');
    const dialog = this.modalService.showConfirm(title, new ModalButtonModel('Продолжить'), null, text);
    await firstValueIfAny(dialog.onDestroy);
  }
}

/** All that the form says, to be compared. */
function read(form: DocumentFormModelBase): string {
  return JSON.stringify(form.toModel()?.toDto());
}
