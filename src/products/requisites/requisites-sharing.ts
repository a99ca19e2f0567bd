import { Injectable, inject } from '@angular/core';
import { Phone } from '@/platform';
import { ClipboardService, ModalService } from '@/ui/dialogs';

/** Passes a text of requisites on, and says whether it worked. */
@Injectable({ providedIn: 'root' })
export class RequisitesSharing {
  private readonly sharing = inject(Phone).sharing;
  private readonly clipboard = inject(ClipboardService);
  private readonly modalService = inject(ModalService);

  copyToClipboard(text: string): void {
    void this.clipboard.copyToClipboard(text);
  }

  /** A user who closes the share sheet without choosing is told nothing. */
  share(text: string): void {
    this.sharing.share({ text }).then(
      (isShared) => isShared && this.modalService.showSuccess('Успех'),
      () => this.modalService.showError('Не удалось'),
    );
  }
}
