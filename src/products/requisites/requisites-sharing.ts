import { Injectable, inject } from '@angular/core';
import { Phone } from '@/platform';
import { ClipboardService, ModalService } from '@/ui/dialogs';
import type { OrganizationModel } from '@/user';
import type { ProductBaseModel } from '../models/product-base-model';
import { accountRequisitesText } from './requisites-text';

/** Passes a text of requisites on, and says whether it worked. */
@Injectable({ providedIn: 'root' })
export class RequisitesSharing {
  private readonly sharing = inject(Phone).sharing;
  private readonly clipboard = inject(ClipboardService);
  private readonly modalService = inject(ModalService);

  /** Shares or copies what a payer needs to know of a product. Without the payee's name it refuses: nobody could pay. */
  passOn<Product extends ProductBaseModel>(
    how: 'share' | 'copy',
    product: Product,
    company: OrganizationModel | undefined,
    toText: (product: Product, company: OrganizationModel) => string = accountRequisitesText,
  ): void {
    if (!company) {
      this.modalService.showError('Реквизиты организации не загружены. Попробуйте еще раз.');
    } else if (how === 'share') {
      this.share(toText(product, company));
    } else {
      this.copyToClipboard(toText(product, company));
    }
  }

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
