import { Injectable, inject } from '@angular/core';
import { Observable, firstValueFrom } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { firstValueIfAny } from '@/core/utilities';
import { findLostFiles, lostFileText } from '@/ui/forms/basic';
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

  /** Fails if a file that is to be uploaded was changed or deleted since it was chosen. The form then names it. */
  async requireReadable(form: DocumentFormModelBase, files: readonly File[]): Promise<void> {
    const lost = await findLostFiles(files.filter((file) => !this.isUploaded(form, file)));
    if (lost.length > 0) {
      form.onAttachmentError(lost);
      throw ErrorModel.create(lostFileText);
    }
  }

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

  /** The form goes on in a document that may have its files already: these give way to those of the form. */
  async replaceStored(
    form: DocumentFormModelBase,
    documentId: string,
    files: readonly File[] = [],
  ): Promise<void> {
    if (files.length === 0) {
      return;
    }
    const stored = await firstValueFrom(failIfDropped(this.documentService.getAttachFiles(documentId)));
    form.setAttachments(stored);
    for (const attachment of stored.filter(({ FileName }) => files.some(({ name }) => name === FileName))) {
      await this.delete(form, attachment);
    }
    files.forEach((file) => this.uploaded.delete(file));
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
    for (const { copies, files, haveArrived } of this.findCopies(form, stored)) {
      if (haveArrived) {
        files.forEach((file) => this.countAsUploaded(form, file));
        files.forEach((file) => form.files?.deleteFile(file));
      } else {
        // They may still be on their way. Until all have come, the form shows them in its field.
        copies.forEach((copy) => form.forgetAttachment(copy));
      }
    }
    this.unlisted.set(
      form,
      this.sentFrom(form).filter(({ file }) => form.files?.CurrentValue.includes(file)),
    );
  }

  /** Of the files of earlier tries, one that has arrived isn't sent again, and one that has left the field is deleted. */
  private async settleSent(form: DocumentFormModelBase, chosen: readonly File[]): Promise<void> {
    const isSettled = ({ file }: SentFile) => chosen.includes(file) && this.isUploaded(form, file);
    if (this.sentFrom(form).every(isSettled)) {
      return;
    }
    const stored = await firstValueFrom(failIfDropped(this.documentService.getAttachFiles(form.Id!)));
    for (const { copies, files, haveArrived } of this.findCopies(form, stored)) {
      if (haveArrived && files.every((file) => chosen.includes(file))) {
        files.forEach((file) => this.countAsUploaded(form, file));
      } else {
        await Promise.all(copies.map((copy) => this.delete(form, copy)));
        files.forEach((file) => this.uploaded.delete(file));
      }
    }
    this.unlisted.set(form, this.sentFrom(form).filter(isSettled));
  }

  /** What sent files became at the bank. Nobody can tell those of one name apart, so they count only together. */
  private findCopies(form: DocumentFormModelBase, stored: readonly DocumentAttachment[]) {
    const sent = this.sentFrom(form);
    return [...new Set(sent.map(({ file }) => file.name))].map((name) => {
      const alike = sent.filter(({ file }) => file.name === name);
      const files = alike.map(({ file }) => file);
      const copies = stored.filter(
        ({ FileName, Id }) => FileName === name && alike.some(({ knownIds }) => !knownIds.includes(Id)),
      );
      const haveArrived = copies.length >= files.length || files.every((file) => this.isUploaded(form, file));
      return { copies, files, haveArrived };
    });
  }

  private countAsUploaded({ Id }: DocumentFormModelBase, file: File): void {
    this.uploaded.set(file, Id!);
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
