import { Component, inject, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { ModalService } from '@/ui/dialogs';
import { IconComponent, UiButtonComponent } from '@/ui/kit';
import { LoadedComponent } from '@/ui/shell';
import { Sample, SectionPage } from '@/ui/showcase';
import { CompanyData } from '@/user';
import { getDefaultFilter } from '../lists/mail-filter';
import { MailService } from '../mail-service';
import { MailListModel } from '../models/mail-list-model';
import { MailMessage } from '../models/mail-message';
import { MailSender } from '../writing/mail-sender';

/** What the mail can do beyond its pages: a sorted table with statuses and actions, and saving without a form. */
@Component({
  selector: 'vn-mail-section',
  imports: [IconComponent, LoadedComponent, Sample, SectionPage, UiButtonComponent],
  template: `
    <vn-section title="Почта">
      <vn-sample title="Таблица писем">
        <div class="chips">
          @for (type of types; track type) {
            <button
              type="button"
              class="chip"
              [class.chip_on]="list.Type() === type"
              (click)="list.Type.set(type)"
            >
              {{ type }}
            </button>
          }
        </div>
        <div class="chips">
          @for (column of columns; track column) {
            <button type="button" class="chip" (click)="list.sortBy(column)">
              {{ column }}
              @if (list.getSortType(column) !== 'sortingDefault') {
                <vn-icon [name]="list.getSortType(column) === 'sortingDown' ? 'down' : 'up'" />
              }
            </button>
          }
        </div>
        <vn-loaded
          [data]="letters"
          [isEmpty]="!!list.Warning()"
          [emptyTitle]="list.Warning() ?? ''"
          failedTitle="Не удалось загрузить сообщения"
        >
          @for (item of list.Captions(); track item.Message.Id) {
            <div class="card card_pad">
              <p class="text-strong">{{ item.Message.Caption }}</p>
              <p>{{ item.DescriptionPreview }}</p>
              <p class="text-small">{{ item.StatusName }} · {{ item.StatusTitle }}</p>
              @for (action of item.Actions; track action.Action) {
                <span class="tag tag_quiet">{{ action.Title }}</span>
              }
            </div>
          }
        </vn-loaded>
      </vn-sample>
      <vn-sample title="Письмо без формы">
        <vn-ui-button type="secondary" (onClick)="saveAndStrip()"
          >Сохранить с файлом и убрать файл</vn-ui-button
        >
        <p role="status">{{ report() }}</p>
      </vn-sample>
    </vn-section>
  `,
})
export class MailSection {
  private readonly mailService = inject(MailService);
  private readonly mailSender = inject(MailSender);
  private readonly modalService = inject(ModalService);

  protected readonly types = ['inbox', 'outbox', 'unread'] as const;
  protected readonly columns = ['Date', 'Caption', 'Status'] as const;
  protected readonly letters = new CompanyData({
    load: () => this.mailService.getMessages(getDefaultFilter().DateRange),
    reloadOn: this.mailService.onMailListChange(),
  });
  protected readonly list = new MailListModel(() => this.letters.value() ?? []);
  protected readonly report = signal('');

  protected async saveAndStrip(): Promise<void> {
    const draft = Object.assign(new MailMessage(), {
      Caption: 'Проба',
      Description: 'Письмо с файлом',
      Files: [new File(['проба'], 'проба.txt')],
    });
    try {
      await firstValueFrom(this.mailSender.getMailDocSettings());
      const { IsSuccess, Result, ErrorModel } = await firstValueFrom(this.mailSender.mailToBank(draft));
      if (!IsSuccess || !Result) {
        return void this.modalService.showError(ErrorModel);
      }
      const [{ Attachments }] = await firstValueFrom(this.mailService.getMessage(Result, false));
      await firstValueFrom(this.mailSender.deleteAttachFile(Attachments[0]));
      this.report.set(`Файл ${Attachments[0].FileName} принят и удалён`);
    } catch (error) {
      this.modalService.showError(error);
    }
  }
}
