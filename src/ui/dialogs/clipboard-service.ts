/*
 * Writes to the phone's clipboard and follows up with one message. A failed write doesn't reject:
 * the caller gets false.
 */
import { Injectable, inject } from '@angular/core';
import { Phone } from '@/platform';
import { ModalService } from './modal-service';

/** Copies a text, tells the user whether it worked, and answers the same. */
@Injectable({ providedIn: 'root' })
export class ClipboardService {
  private readonly clipboard = inject(Phone).clipboard;
  private readonly modals = inject(ModalService);

  async copyToClipboard(
    text: string,
    success = 'Скопировано в буфер обмена',
    failure = 'Не удалось скопировать в буфер обмена',
  ): Promise<boolean> {
    try {
      if (!text) {
        // Thrown inside the `try`, so an empty text ends like a refused write, with the `failure`
        // message and false.
        throw new Error('Nothing to copy');
      }
      await this.clipboard.write(text);
      this.modals.showSuccess(success);
      return true;
    } catch {
      this.modals.showError(failure);
      return false;
    }
  }
}
