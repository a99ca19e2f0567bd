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

/** A file of a form's field that the bank has, or may have since its answer was lost. */
interface SentFile {
  readonly file: File;
  readonly documentId: string;
  /** The attachments that were there before it. */
  readonly knownIds: readonly string[];
}

/** Keeps the files of a document at the bank the same as those on its form. */
@Injectable({ providedIn: 'root' })
export class DocumentAttacher {
  private readonly documentService = inject(DocumentService);

  /** The document that has a file already. */
  private readonly uploaded = new WeakMap<File, string>();
  /** Sent files that aren't among their form's stored attachments yet. */
  private readonly unlisted = new WeakMap<DocumentFormModelBase, SentFile[]>();
  private readonly deletions = new WeakMap<DocumentAttachment, Promise<void>>();

  /** Uploads the files that the form's document doesn't have yet. Resolves to those that the bank didn't take. */
  async upload(
    form: DocumentFormModelBase,
    files: readonly File[],
    send: (file: File) => Observable<unknown>,
  ): Promise<RefusedFile[]> {
    await this.settleSent(form, files);
    const documentId = form.Id!;
    const knownIds = form.Attachments.map(({ Id }) => Id);
    const remember = (file: File) => {
      if (form.files?.CurrentValue.includes(file)) {
        this.unlisted.set(form, [...this.sentFrom(form), { file, documentId, knownIds }]);
      }
    };
    const missing = files.filter((file) => !this.isUploaded(form, file));
    const refused = await Promise.all(
      missing.map(async (file) => {
        try {
          await firstValueFrom(failIfDropped(send(file)));
          this.uploaded.set(file, documentId);
          remember(file);
          return undefined;
        } catch (error) {
          if (ErrorModel.safeCast(error).IsUnanswered) {
            remember(file);
          }
          return { file, error };
        }
      }),
    );
    return refused.filter((refusal) => refusal !== undefined);
  }

  /** Deletes a file at the bank, and then from the form. Asked twice, it deletes once. */
  delete(form: DocumentFormModelBase, attachment: DocumentAttachment): Promise<void> {
    const deletion =
      this.deletions.get(attachment) ??
      firstValueFrom(failIfDropped(this.documentService.deleteAttachFile(attachment, form.deleteAttachUrl)))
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
    const stored = this.sentFrom(form).length > 0 && (await this.readStored(form));
    if (!stored) {
      return;
    }
    const awaited: SentFile[] = [];
    for (const sent of this.sentFrom(form)) {
      if (this.isUploaded(form, sent.file) || findCopy(sent, stored)) {
        this.uploaded.set(sent.file, sent.documentId);
        form.files?.deleteFile(sent.file);
      } else {
        // It may still be on its way.
        awaited.push(sent);
      }
    }
    this.unlisted.set(form, awaited);
  }

  /** Of the files of earlier tries, one that has arrived isn't sent again, and one that has left the field is deleted. */
  private async settleSent(form: DocumentFormModelBase, files: readonly File[]): Promise<void> {
    const isSettled = ({ file }: SentFile) => files.includes(file) && this.isUploaded(form, file);
    if (this.sentFrom(form).every(isSettled)) {
      return;
    }
    const stored = await firstValueFrom(failIfDropped(this.documentService.getAttachFiles(form.Id!)));
    for (const sent of this.sentFrom(form)) {
      const copy = findCopy(sent, stored);
      if (copy && files.includes(sent.file)) {
        this.uploaded.set(sent.file, sent.documentId);
      } else if (copy) {
        await this.delete(form, copy);
        this.uploaded.delete(sent.file);
      }
    }
    this.unlisted.set(form, this.sentFrom(form).filter(isSettled));
  }

  private sentFrom(form: DocumentFormModelBase): SentFile[] {
    return (this.unlisted.get(form) ?? []).filter(({ documentId }) => documentId === form.Id);
  }

  private isUploaded(form: DocumentFormModelBase, file: File): boolean {
    return !!form.Id && this.uploaded.get(file) === form.Id;
  }

  /** Shows the files that the document has, if the bank tells. */
  private async readStored(form: DocumentFormModelBase): Promise<DocumentAttachment[] | undefined> {
    const stored = await firstValueIfAny(this.documentService.getAttachFiles(form.Id!)).catch(
      () => undefined,
    );
    if (stored) {
      form.setAttachments(stored);
    }
    return stored;
  }
}

/** What a sent file became at the bank. No two files of a field have the same name. */
function findCopy({ file, knownIds }: SentFile, stored: readonly DocumentAttachment[]) {
  return stored.find(({ Id, FileName }) => FileName === file.name && !knownIds.includes(Id));
}
