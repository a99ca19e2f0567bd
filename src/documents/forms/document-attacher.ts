import { Injectable, inject } from '@angular/core';
import { Observable, firstValueFrom } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { firstValueIfAny } from '@/core/utilities';
import { DocumentAttachment } from '../models/document-attachment';
import { DocumentService } from '../service/document-service';
import { DocumentFormModelBase } from './document-form-model-base';
import { failIfDropped } from './fail-if-dropped';

/** A file that the bank didn't take, and why. */
export interface RefusedFile {
  readonly file: File;
  readonly error: unknown;
}

/** Keeps the files of a document at the bank the same as those on its form. */
@Injectable({ providedIn: 'root' })
export class DocumentAttacher {
  private readonly documentService = inject(DocumentService);

  /** The document that has a file already. */
  private readonly uploaded = new WeakMap<File, string>();
  private readonly deletions = new WeakMap<DocumentAttachment, Promise<void>>();

  /** Uploads the files that the document doesn't have yet. Resolves to those that the bank didn't take. */
  async upload(
    files: readonly File[],
    documentId: string,
    send: (file: File) => Observable<unknown>,
  ): Promise<RefusedFile[]> {
    const missing = files.filter((file) => this.uploaded.get(file) !== documentId);
    const refused = await Promise.all(
      missing.map((file) =>
        firstValueFrom(failIfDropped(send(file))).then(
          () => void this.uploaded.set(file, documentId),
          (error: unknown) => ({ file, error }),
        ),
      ),
    );
    return refused.filter((refusal) => refusal !== undefined);
  }

  /** Deletes a file at the bank, and then from the form. Asked twice, it deletes once. */
  delete(form: DocumentFormModelBase, attachment: DocumentAttachment): Promise<void> {
    const deletion =
      this.deletions.get(attachment) ??
      firstValueFrom(failIfDropped(this.documentService.deleteAttachFile(attachment)))
        .then(() => form.forgetAttachment(attachment))
        .finally(() => this.deletions.delete(attachment));
    this.deletions.set(attachment, deletion);
    return deletion;
  }

  /** Resolves once the bank has none of the files that the user removed. One that it keeps shows again. */
  async deleteRemoved(form: DocumentFormModelBase): Promise<void> {
    const running = form.Attachments.filter((attachment) => this.deletions.has(attachment));
    const results = await Promise.allSettled(
      [...running, ...form.FilesForDelete].map((attachment) => this.delete(form, attachment)),
    );
    const refusal = results.find((result) => result.status === 'rejected');
    if (refusal) {
      form.FilesForDelete = [];
      await this.readStored(form);
      throw ErrorModel.safeCast(refusal.reason).explainUnanswered(
        'Неизвестно, удалены ли вложения. Проверьте их и попробуйте ещё раз.',
      );
    }
  }

  /** Files that the bank has by now leave the form's field for its stored attachments, where they can be removed. */
  async moveUploaded(form: DocumentFormModelBase): Promise<void> {
    const { files, Id } = form;
    const uploaded = files?.CurrentValue.filter((file) => Id && this.uploaded.get(file) === Id) ?? [];
    if (uploaded.length > 0 && (await this.readStored(form))) {
      uploaded.forEach((file) => files?.deleteFile(file));
    }
  }

  /** Whether the bank told which files the document has. */
  private async readStored(form: DocumentFormModelBase): Promise<boolean> {
    const stored = await firstValueIfAny(this.documentService.getAttachFiles(form.Id!)).catch(
      () => undefined,
    );
    if (stored) {
      form.setAttachments(stored);
    }
    return !!stored;
  }
}
