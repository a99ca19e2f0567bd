import { Injectable, inject } from '@angular/core';
import { Observable, forkJoin, map, of, switchMap } from 'rxjs';
import {
  ActionOutcome,
  DocumentFormManagerBase,
  DocumentFormParams,
  DocumentModelBase,
  DocumentType,
  FormAction,
  OutcomeTexts,
  SavedDocument,
  StatusWatch,
} from '@/documents';
import { MailService } from '../mail-service';
import { MailSettings } from '../mail-settings';
import type { MailMessage } from '../models/mail-message';
import type { MailMessageFormModel } from './mail-message-form-model';
import { MailSender } from './mail-sender';

export interface MailFormParams extends DocumentFormParams {
  /** What is done with the letter `docId`: "update", "answer" or "copy". */
  mode?: string;
  /** The letter that is answered or copied is the bank's. */
  isFromBank?: boolean;
}

/** Fills the form of a letter, and saves it by the road that the settings name. */
@Injectable({ providedIn: 'root' })
export class MailFormManager extends DocumentFormManagerBase<MailMessageFormModel, MailFormParams> {
  protected override readonly UseDeleteOnCancel = true;
  protected override readonly watchOptions: Partial<StatusWatch> = { endStatus: ['send'] };

  private readonly mailService = inject(MailService);
  private readonly mailSender = inject(MailSender);
  private readonly options = MailSettings.Instance.MailOptions;

  override async applyAndTell(
    form: MailMessageFormModel,
    action: FormAction,
    texts?: OutcomeTexts,
  ): Promise<ActionOutcome | undefined> {
    const outcome = await super.applyAndTell(form, action, texts);
    // Files and signatures came after the save that the lists have heard of.
    this.mailService.dataChange(form.Id);
    return outcome;
  }

  protected override fillModel(form: MailMessageFormModel): Observable<MailMessageFormModel> {
    return forkJoin({
      types: this.mailService.getMailTypes(),
      sections: this.mailService.getBankSection(),
      setup: this.options.UseRequestOption ? this.mailService.getInvestmentsOption() : of([]),
    }).pipe(
      map((options) => {
        form.initialize({ ...options, showUpload: true });
        return form;
      }),
    );
  }

  protected override initializeModelWithHistory(
    form: MailMessageFormModel,
    { docId = '', isFromBank = false, mode }: MailFormParams,
  ): Observable<MailMessageFormModel> {
    return forkJoin([this.mailService.getMessage(docId, isFromBank, false), this.fillModel(form)]).pipe(
      switchMap(([[letter]]) => {
        if (letter && (mode === 'update' || mode === 'copy')) {
          return this.fillFromStored(form, letter, mode === 'update');
        }
        if (letter && mode === 'answer') {
          form.reply(letter);
        }
        return of(form);
      }),
    );
  }

  protected override requestDocument(
    kind: DocumentType,
    letter: DocumentModelBase,
  ): Observable<SavedDocument> {
    return this.options.UseDefaultCreate
      ? super.requestDocument(kind, letter)
      : this.mailSender.saveLetter(letter.toDto());
  }

  protected override requestUpload(file: File, letterId: string): Observable<unknown> {
    return this.options.UseDefaultCreate
      ? super.requestUpload(file, letterId)
      : this.mailSender.attachFile(file, letterId);
  }

  /** Where stored files go into the field, the form waits for them: sent sooner, a copy would go without. */
  private fillFromStored(
    form: MailMessageFormModel,
    letter: MailMessage,
    isEdited: boolean,
  ): Observable<MailMessageFormModel> {
    form.fromModel(letter);
    if (isEdited) {
      form.Id = letter.Id;
      form.stored.seen = letter.toDto();
      form.setAttachments(letter.Attachments);
    }
    if (!this.options.OverwriteAttachmentForEdit || form.OffAttachment || letter.Attachments.length === 0) {
      return of(form);
    }

    return forkJoin(letter.Attachments.map((attachment) => this.mailSender.loadAttachment(attachment))).pipe(
      map((files) => {
        if (isEdited) {
          form.showStored(new Map(files.map((file, index) => [letter.Attachments[index], file])));
        } else {
          form.files.setFiles(files);
        }
        return form;
      }),
    );
  }
}
