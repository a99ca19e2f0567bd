import { Injectable, inject } from '@angular/core';
import { Phone } from '@/platform';
import { ModalService } from './modal-service';

/** Copies a text and says whether it worked. */
@Injectable({ providedIn: 'root' })
export class ClipboardService {
  private readonly clipboard = inject(Phone).clipboard;
  private readonly modals = inject(ModalService);

  async copyToClipboard(
    text: string,
    success = 'Скопировано в буфер обмена',
    failure = 'Не удалось скопировать в буфер обмена',
  ): Promise<void> {
    try {
      if (!text) {
        throw new Error('Nothing to copy');
      }
      await this.clipboard.write(text);
      this.modals.showSuccess(success);
    } catch {
      this.modals.showError(failure);
    }
  }
}
