import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { DocumentEndpoints } from '@/core/settings';
import { escapeHtml, firstValueIfAny } from '@/core/utilities';
import { ModalService } from '@/ui/dialogs';
import { SignDocumentService, SigningOutcome } from '../abstract/sign-document-service';
import { ChangeGuard } from '../changes/change-guard';
import { SignStatus } from '../kinds/document-status';
import { DocumentService } from '../service/document-service';
import { DocumentFormModelBase } from './document-form-model-base';
import { isSendingForbidden } from './form-actions';
import { notSentText } from './outcome-teller';

/** Lets the user sign the saved documents of forms, and hands them to the bank. What is signed isn't signed again. */
@Injectable({ providedIn: 'root' })
export class DocumentSender {
  private readonly signDocumentService = inject(SignDocumentService);
  private readonly documentService = inject(DocumentService);
  private readonly changeGuard = inject(ChangeGuard);
  private readonly modalService = inject(ModalService);

  /** The bank has a signature from an earlier try, on what the form still says: only sending is left. */
  async isSigned(form: DocumentFormModelBase): Promise<boolean> {
    if (form.stored.signed !== read(form)) {
      return false;
    }
    const found = await firstValueIfAny(this.changeGuard.readUnchanged(form)).catch((error: unknown) => {
      if (ErrorModel.safeCast(error).IsNotFound) {
        return undefined; // The save that follows offers to make it anew.
      }
      throw error;
    });
    const isSigned = found?.[0]?.Status?.SignStatus === SignStatus.signed;
    if (isSigned) {
      form.stored.signed = undefined;
    }
    return isSigned;
  }

  async sign(form: DocumentFormModelBase): Promise<SigningOutcome | undefined> {
    const outcome = await firstValueIfAny(this.signDocumentService.openSigning(form));
    if (outcome === 'unknown') {
      form.stored.signed = read(form);
    }
    return outcome;
  }

  /** Hands signed documents to the bank. Resolves to nothing when it has taken them all, otherwise to the reason. */
  async send(forms: readonly DocumentFormModelBase[]): Promise<ErrorModel | undefined> {
    const result = await firstValueFrom(this.documentService.sendDocuments(forms));
    if (result.IsSuccess) {
      return undefined;
    }
    const refusal = result.ErrorModel ?? new ErrorModel();
    forms.forEach((form) => (form.stored.signed = read(form)));
    if (isSendingForbidden(refusal) && DocumentEndpoints.Instance.DocumentOptions.ShowModalErrrorSend) {
      const message = escapeHtml(refusal.ErrorText || notSentText);
      await this.modalService.confirm({ title: 'Недостаточно прав', message, yes: 'Продолжить', no: null });
    }
    return refusal;
  }
}

/** All that the form says, to be compared. */
function read(form: DocumentFormModelBase): string {
  const document = form.toModel();
  const files = [
    // One that the bank hasn't got yet may bear the name of one that was signed.
    ...(document?.Files ?? []).map((file) => (form.stored.uploaded.has(file) ? file.name : '')),
    ...form.Attachments.map(({ FileName }) => FileName),
  ];
  return JSON.stringify([document?.toDto(), files.sort()]);
}
