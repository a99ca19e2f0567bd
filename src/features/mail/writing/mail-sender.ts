import { Injectable, inject } from '@angular/core';
import { Observable, catchError, defaultIfEmpty, forkJoin, map, of, switchMap, tap } from 'rxjs';
import { ErrorModel, OperationResult, readData, requestService } from '@/core/http';
import { DocumentAttachment, DocumentService, DocumentSettings, SavedDocument } from '@/documents';
import { MailService } from '../mail-service';
import { MailSettings } from '../mail-settings';
import type { MailMessage } from '../models/mail-message';

/** Saves letters and their files at the mail's own addresses, for banks that don't take them as any other document. */
@Injectable({ providedIn: 'root' })
export class MailSender {
  private readonly requestService = inject(requestService);
  private readonly documentService = inject(DocumentService);
  private readonly mailService = inject(MailService);
  private readonly endpoints = MailSettings.Instance.EndPoints;

  /** Saves a letter with its files. When one of them fails, the failed result still has the letter's id. */
  mailToBank(letter: MailMessage): Observable<OperationResult<string>> {
    return this.saveLetter(letter.toDto()).pipe(
      map(({ id }) => `${id}`),
      switchMap((id) => {
        const uploads = (letter.Files ?? []).map((file) =>
          this.attachFile(file, id).pipe(
            map(() => undefined),
            catchError((error: ErrorModel) => of(error)),
          ),
        );
        return forkJoin(uploads).pipe(
          defaultIfEmpty([]),
          map((errors) => {
            const result = new OperationResult<string>().result(id);
            const error = errors.find(Boolean);
            return error ? result.error(error) : result;
          }),
          tap(() => this.mailService.dataChange(id)),
        );
      }),
      catchError((error) => of(new OperationResult<string>().error(ErrorModel.safeCast(error)))),
    );
  }

  saveLetter(body: object): Observable<SavedDocument> {
    return this.documentService.saveDocumentWithFullUrl(body, this.endpoints.GetSourceMessage);
  }

  attachFile(file: File, letterId: string): Observable<unknown> {
    return this.documentService
      .addAttachFile(
        file,
        letterId,
        this.endpoints.AttachFile,
        MailSettings.Instance.MailOptions.AttachmentInBase64,
      )
      .pipe(
        // Whether the bank has refused it is still known: without an answer the file may have arrived.
        catchError((error: unknown) => {
          throw Object.assign(ErrorModel.safeCast(error), { ErrorText: 'Ошибка загрузки файла' });
        }),
      );
  }

  deleteAttachFile(attachment: DocumentAttachment): Observable<void> {
    return this.documentService.deleteAttachFile(attachment, this.endpoints.DeleteAttachFile);
  }

  loadAttachment({ URI, FileName, Type }: DocumentAttachment): Observable<File> {
    return readData(this.requestService.getLocked<Blob>(URI, { responseType: 'blob' })).pipe(
      map((content) => new File([content], FileName, { type: Type || content.type })),
    );
  }

  /** What the bank says about the letters of private persons. */
  getMailDocSettings(): Observable<DocumentSettings> {
    return this.mailService
      .getInvestmentsOption(this.endpoints.GetMailDocSettings)
      .pipe(map((settings) => new DocumentSettings(settings)));
  }
}
