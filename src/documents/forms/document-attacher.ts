import { Injectable, inject } from '@angular/core';
import { Observable, firstValueFrom, map } from 'rxjs';
import { ErrorModel, confirmAtBank } from '@/core/http';
import { firstValueIfAny } from '@/core/utilities';
import { AttachedFile, findLostFiles, lostFileText } from '@/ui/forms/basic';
import { DocumentAttachment } from '../models/document-attachment';
import { DocumentService } from '../service/document-service';
import { DocumentFormModelBase } from './document-form-model-base';
import { SentFile, StoredDocument } from './stored-document';

/** A file that the bank didn't take, and why. */
export interface RefusedFile {
  readonly file: File;
  readonly error: unknown;
}

/** Keeps the files of a document at the bank the same as those on its form. */
@Injectable({ providedIn: 'root' })
export class DocumentAttacher {
  private readonly documentService = inject(DocumentService);

  /** Fails if a file that is to be uploaded was changed or deleted since it was chosen. The form then names it. */
  async requireReadable(form: DocumentFormModelBase, files: readonly File[]): Promise<void> {
    const lost = await findLostFiles(files.filter((file) => !form.stored.uploaded.has(file)));
    if (lost.length > 0) {
      form.onAttachmentError(lost);
      throw ErrorModel.create(lostFileText);
    }
  }

  /**
   * Uploads the files that the form's document doesn't have yet. Resolves to those that the bank didn't take. They are
   * marked, so that their rows say so, until the next try.
   */
  async upload(
    form: DocumentFormModelBase,
    files: readonly AttachedFile[],
    send: (file: File) => Observable<unknown>,
  ): Promise<RefusedFile[]> {
    if (files.some((file) => file.Error)) {
      files.forEach((file) => (file.Error = false));
      form.files?.setFiles([...form.files.CurrentValue]);
    }
    await this.settleSent(form, files);
    const { stored } = form;
    const knownIds = form.Attachments.map(({ Id }) => Id);
    const remember = (file: File) => {
      if (form.files?.CurrentValue.includes(file)) {
        stored.unlisted = [...stored.unlisted, { file, knownIds }];
      }
    };
    const missing = files.filter((file) => !stored.uploaded.has(file));
    const refused = await Promise.all(
      missing.map(async (file) => {
        try {
          await firstValueFrom(send(file));
          stored.uploaded.add(file);
          remember(file);
          return undefined;
        } catch (error) {
          file.Error = true;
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
    const { deletions } = form.stored;
    const deletion =
      deletions.get(attachment) ??
      firstValueFrom(this.deleteAtBank(attachment, form.deleteAttachUrl))
        .then(() => form.forgetAttachment(attachment))
        .finally(() => deletions.delete(attachment));
    deletions.set(attachment, deletion);
    return deletion;
  }

  /**
   * The form is to go on in a document that may have its `files` already: these give way to those that it has now. Resolves
   * to the others.
   */
  async deleteCopies(
    { deleteAttachUrl }: DocumentFormModelBase,
    documentId: string,
    files: readonly File[],
  ): Promise<DocumentAttachment[]> {
    const stored = await firstValueFrom(this.documentService.getAttachFiles(documentId));
    const isCopy = ({ FileName }: DocumentAttachment) => files.some(({ name }) => name === FileName);
    for (const copy of stored.filter(isCopy)) {
      await firstValueFrom(this.deleteAtBank(copy, deleteAttachUrl));
    }
    return stored.filter((attachment) => !isCopy(attachment));
  }

  /** Resolves once the bank has none of the files that the user removed. One that it keeps shows again. */
  async deleteRemoved(form: DocumentFormModelBase): Promise<void> {
    const running = form.Attachments.filter((attachment) => form.stored.deletions.has(attachment));
    const results = await Promise.allSettled(
      [...running, ...form.FilesForDelete].map((attachment) => this.delete(form, attachment)),
    );
    const refusal = results.find((result) => result.status === 'rejected');
    if (refusal) {
      form.FilesForDelete = [];
      throw ErrorModel.safeCast(refusal.reason);
    }
  }

  /** Files that the bank has by now leave the form's field for its stored attachments, where they can be removed. */
  async moveUploaded(form: DocumentFormModelBase): Promise<void> {
    const { stored } = form;
    const { unlisted } = stored;
    if (unlisted.length === 0) {
      return;
    }
    const reading = this.documentService.getAttachFiles(form.Id!);
    const attachments = await firstValueIfAny(reading).catch(() => undefined);
    // An action that has begun meanwhile changes the files, and looks itself when it ends.
    if (!attachments || form.ActionRunning || form.stored.unlisted !== unlisted) {
      return;
    }
    form.setAttachments(attachments);
    const chosen = form.files?.CurrentValue ?? [];
    for (const { copies, files, haveArrived, mayStay } of findCopies(stored, attachments, chosen)) {
      const areRemoved = !mayStay && !files.some((file) => chosen.includes(file));
      if (!haveArrived || !(mayStay || areRemoved)) {
        // Some may still be on their way. Until the next upload settles that, the form shows them in its field.
        copies.forEach((copy) => form.forgetAttachment(copy));
        continue;
      }
      if (areRemoved) {
        copies.forEach((copy) => form.deleteAttach(copy));
      } else if (files.length === 1 && copies.length === 1) {
        stored.originals.set(copies[0].Id, files[0]);
      }
      files.forEach((file) => stored.uploaded.add(file));
      files.forEach((file) => form.files?.deleteFile(file));
      stored.unlisted = stored.unlisted.filter(({ file }) => !files.includes(file));
    }
  }

  /** Of the files of earlier tries, one that has arrived isn't sent again, and one that has left the field is deleted. */
  private async settleSent(form: DocumentFormModelBase, chosen: readonly File[]): Promise<void> {
    const { stored } = form;
    const isSettled = ({ file }: SentFile) => chosen.includes(file) && stored.uploaded.has(file);
    if (stored.unlisted.every(isSettled)) {
      return;
    }
    const attachments = await firstValueFrom(this.documentService.getAttachFiles(form.Id!));
    for (const { copies, files, haveArrived, mayStay } of findCopies(stored, attachments, chosen)) {
      if (haveArrived && mayStay) {
        files.forEach((file) => stored.uploaded.add(file));
      } else {
        await Promise.all(copies.map((copy) => this.delete(form, copy)));
        files.forEach((file) => stored.uploaded.delete(file));
      }
    }
    stored.unlisted = stored.unlisted.filter(({ file }) => stored.uploaded.has(file));
  }

  private deleteAtBank(attachment: DocumentAttachment, url?: string): Observable<void> {
    const { DocumentId, Id } = attachment;
    const isGone = () =>
      this.documentService
        .getAttachFiles(DocumentId)
        .pipe(map((attachments) => !attachments.some((left) => left.Id === Id)));
    return this.documentService.deleteAttachFile(attachment, url).pipe(
      confirmAtBank(isGone, {
        notDone: 'Вложение не удалено. Попробуйте ещё раз.',
        unknown: 'Неизвестно, удалено ли вложение. Попробуйте ещё раз.',
      }),
    );
  }
}

/** What sent files became at the bank. Nobody can tell those of one name apart, so they count only together. */
function findCopies(
  { unlisted, uploaded }: StoredDocument,
  attachments: readonly DocumentAttachment[],
  chosen: readonly File[],
) {
  return [...new Set(unlisted.map(({ file }) => file.name))].map((name) => {
    const alike = unlisted.filter(({ file }) => file.name === name);
    const files = alike.map(({ file }) => file);
    const copies = attachments.filter(
      ({ FileName, Id }) => FileName === name && alike.some(({ knownIds }) => !knownIds.includes(Id)),
    );
    const haveArrived = copies.length >= files.length || files.every((file) => uploaded.has(file));
    // Of more copies than were sent, one is a colleague's: then none may be deleted.
    const mayStay = files.every((file) => chosen.includes(file)) || copies.length > files.length;
    return { copies, files, haveArrived, mayStay };
  });
}
