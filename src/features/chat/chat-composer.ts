import { Component, DestroyRef, inject, output, signal } from '@angular/core';
import { escapeHtml } from '@/core/utilities';
import { ChatMessage, Phone } from '@/platform';
import { ModalService } from '@/ui/dialogs';
import {
  FileDialogModel,
  FileUploaderControlComponent,
  TextAreaControlModel,
  TextareaControlComponent,
  findLostFiles,
} from '@/ui/forms';
import { UiButtonComponent } from '@/ui/kit';
import { WebChatService, logChatEvent } from './web-chat-service';

/** Where the user writes and attaches files. Only what the chat service has taken leaves it. */
@Component({
  selector: 'vn-chat-composer',
  imports: [FileUploaderControlComponent, TextareaControlComponent, UiButtonComponent],
  template: `
    <textarea-control [model]="TextAreaModel" />
    <file-uploader-control [model]="fileModel" />
    <vn-ui-button [loading]="isSending()" (onClick)="sendMessage()">Отправить</vn-ui-button>
  `,
  styles: `
    file-uploader-control {
      max-height: 195px;
      overflow-y: auto;
    }
    file-uploader-control ::ng-deep .place {
      min-height: var(--tap);
      padding-block: var(--s1);
    }
  `,
  host: { class: 'stack stack_close' },
})
export class ChatComposerComponent {
  /** A text has gone out. Files come back from the service as messages. */
  readonly sent = output<ChatMessage>();

  protected readonly isSending = signal(false);
  protected readonly TextAreaModel = new TextAreaControlModel('TextArea', '', {
    label: 'Сообщение',
    showLabel: false,
    placeholder: 'Сообщение',
    maxRows: 5,
  });
  protected readonly fileModel = new FileDialogModel('Files', {
    label: 'Приложите файлы',
    showLabel: false,
    isMultiple: true,
    maxSingleFileSize: 4 * 1024 * 1024,
    allowedExtensions: ['png', 'jpg', 'jpeg', 'doc', 'rtf', 'gif', 'txt', 'pdf', 'docx'],
  });

  private readonly phone = inject(Phone);
  private readonly webChat = inject(WebChatService);
  private readonly modalService = inject(ModalService);
  private readonly life = inject(DestroyRef);

  constructor() {
    const isGood = (file: File) => !this.fileModel.errorOf(file);
    // No others can be chosen until these have gone or failed.
    this.fileModel.ValueChanges.subscribe((files) =>
      this.fileModel.setReadonly(this.isSending() || files.some(isGood)),
    );
  }

  protected async sendMessage(): Promise<void> {
    if (this.isSending()) {
      return;
    }
    this.isSending.set(true);
    this.fileModel.setReadonly(true);
    const connection = this.webChat.connectionKey;
    const failure = (await this.sendText()) ?? (await this.sendFiles(connection));
    this.isSending.set(false);
    this.fileModel.setReadonly(false);
    if (failure) {
      // After a logout or a change of the company, what was written is nobody's to read.
      const isLost = this.life.destroyed && connection === this.webChat.connectionKey;
      this.modalService.showError(isLost ? `В чат не отправлено:<br>${this.listUnsent()}` : failure);
    }
  }

  private listUnsent(): string {
    const files = this.fileModel.CurrentValue.map(({ name }) => name);
    return [this.TextAreaModel.getValue() ?? '', ...files].filter(Boolean).map(escapeHtml).join('<br>');
  }

  /** Gives the reason if it fails. */
  private async sendText(): Promise<string | undefined> {
    const text = this.TextAreaModel.getValue() ?? '';
    if (!text.trim()) {
      return undefined;
    }
    try {
      const message = await this.phone.chat.send(text);
      // What the user has typed since stays.
      const now = this.TextAreaModel.getValue() ?? '';
      this.TextAreaModel.setValue(now.startsWith(text) ? now.slice(text.length) : now);
      if (!this.life.destroyed) {
        this.sent.emit(message);
      }
      return undefined;
    } catch (error) {
      logChatEvent('sendMessage', error);
      return 'Не удалось отправить сообщение.';
    }
  }

  /** Leaves out what can't be sent, stops at the first file that doesn't go, and gives the reason. */
  private async sendFiles(connection: unknown): Promise<string | undefined> {
    let refusal: string | undefined;
    if ((await findLostFiles(this.fileModel.CurrentValue)).length > 0) {
      this.fileModel.setFiles([...this.fileModel.CurrentValue]);
    }
    for (const file of this.fileModel.CurrentValue) {
      const fault = this.fileModel.errorOf(file);
      if (fault) {
        refusal ??= fault;
        continue;
      }
      try {
        const stored = await this.phone.files.store(file.name, file);
        // Never into the conversation of the next user or company.
        if (connection !== this.webChat.connectionKey) {
          throw new Error('Чат закрыт');
        }
        await this.phone.chat.sendFile(stored);
        this.fileModel.deleteFile(file);
        logChatEvent('sendFile', `Файл ${file.name} успешно загружен`);
      } catch (error) {
        logChatEvent('sendFile', error);
        return `Ошибка загрузки файла: ${file.name}`;
      }
    }
    return refusal;
  }
}
