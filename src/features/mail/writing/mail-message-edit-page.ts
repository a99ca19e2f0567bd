import { Component, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { routeParameters } from '@/core/navigation';
import {
  ActionOutcome,
  DocumentFormFrameComponent,
  DocumentFormPage,
  MissingSignaturesError,
  OutcomeTexts,
} from '@/documents';
import { ContentMenuComponent } from '@/ui/dialogs';
import {
  FileUploaderControlComponent,
  SelectControlComponent,
  TextControlComponent,
  TextareaLongFormControlComponent,
} from '@/ui/forms';
import { LetterMenu, letterActions } from '../letter-menu';
import { isFromBank } from '../models/messages-type';
import { LetterFilesComponent } from '../reading/letter-files';
import { MailFormManager } from './mail-form-manager';
import { MailMessageFormModel } from './mail-message-form-model';

/** Writes a letter to the bank: a new one, an answer, a copy, or a change of a draft. */
@Component({
  selector: 'vn-mail-message-edit-page',
  imports: [
    ContentMenuComponent,
    DocumentFormFrameComponent,
    FileUploaderControlComponent,
    LetterFilesComponent,
    SelectControlComponent,
    TextControlComponent,
    TextareaLongFormControlComponent,
  ],
  template: `
    @let form = data.value();
    <vn-document-form-frame [title]="isEdited ? 'Редактирование' : 'Новое сообщение'" [page]="this">
      @if (isEdited && form && form.Id && !form.ActionRunning) {
        <vn-content-menu page-menu [model]="actions" (toAction)="menu.run($event, form.Id)" />
      }
      @if (form) {
        <div class="card card_pad stack">
          @if (form.type) {
            <select-control [model]="form.type" />
          }
          <text-control [model]="form.caption" />
          @if (form.section) {
            <select-control [model]="form.section" />
          }
          <textarea-long-form-control [model]="form.message" />
          @if (!form.OffAttachment) {
            <file-uploader-control [model]="form.files" />
          }
          <vn-letter-files removable [files]="form.ListedAttachments" (remove)="form.deleteAttach($event)" />
        </div>
      }
    </vn-document-form-frame>
  `,
})
export class MailMessageEditPage extends DocumentFormPage<MailMessageFormModel> {
  protected override readonly manager = inject(MailFormManager);
  protected override readonly leavesUnsent = true;
  protected override readonly texts: OutcomeTexts = {
    saved: 'Сообщение создано для дальнейшего подписания и отправки.',
    signed: 'Сообщение успешно подписано.',
    waiting:
      'Сообщение успешно подписано и ожидает наложения необходимого количества подписей для отправки в Банк.',
    sent: 'Сообщение отправлено в банк.',
    unsent: 'Сообщение подписано, но не отправлено в Банк',
    forbidden: 'Сообщение успешно подписано. Недостаточно прав для отправки документа в Банк.',
  };
  protected readonly menu = inject(LetterMenu);
  protected readonly actions = [letterActions.copy, letterActions.export, letterActions.delete];
  protected readonly isEdited = routeParameters().params['mode'] === 'update';

  protected override fillForm(): Observable<MailMessageFormModel> {
    const { type, id, mode } = routeParameters(this.route).params;
    return this.manager.initialize(new MailMessageFormModel(), {
      docId: id,
      mode,
      isFromBank: isFromBank(type),
    });
  }

  /** The list that holds the letter now. */
  protected override getNextPage(_form: MailMessageFormModel, { result, refusal }: ActionOutcome): string {
    const isDraft = result === 'saved' || refusal instanceof MissingSignaturesError;
    return `/cabinet/mail/list/${isDraft ? 'drafts' : 'outbox'}`;
  }

  /** The list that opens next also takes the place of the mail's page from which the user came. */
  protected override replaceWith(url: string): void {
    const isFromMail = this.routingState.getHistory().at(-2)?.startsWith('/cabinet/mail');
    void this.routingState.replaceWith(url, {}, isFromMail ? 2 : 1);
  }
}
