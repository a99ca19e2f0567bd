/*
 * Opens a menu of product kinds on a tap and emits the code of the chosen one. A flag held while
 * the menu is open keeps a second tap from opening another.
 */
import { Component, inject, output } from '@angular/core';
import { ContextMenuModalComponent, ModalService } from '@/ui/dialogs';
import type { ContextMenuAction } from '@/ui/dialogs';
import { UiButtonComponent } from '@/ui/kit';
import type { ProductActionCode } from '../models/product-action';

const actions: readonly (ContextMenuAction & { readonly Action: ProductActionCode })[] = [
  { Title: 'Счёт', Action: 'create_account', Icon: 'wallet' },
  { Title: 'Вклад', Action: 'create_deposit', Icon: 'deposit' },
  { Title: 'Кредит', Action: 'create_credit', CssClass: 'isLocked' },
];

/** Asks which kind of product the user wants to add. */
@Component({
  selector: 'vn-product-create-button',
  imports: [UiButtonComponent],
  template: `
    <vn-ui-button
      type="secondary"
      size="s"
      icon="plus"
      withIcon="right"
      (onClick)="presentCreateProductMenu()"
    >
      Добавить продукт
    </vn-ui-button>
  `,
  host: { class: 'stack' },
})
export class ProductCreateButtonComponent {
  readonly createProduct = output<ProductActionCode>();

  private readonly modalService = inject(ModalService);
  private isAsking = false;

  protected async presentCreateProductMenu(): Promise<void> {
    if (this.isAsking) {
      return;
    }
    // Set before the await, so a tap that comes while the menu is pending returns at once.
    this.isAsking = true;
    const code = await this.modalService.open(ContextMenuModalComponent, { actions });
    this.isAsking = false;

    // The result is looked up among the offered actions, so closing the menu without a choice
    // gives undefined and emits nothing.
    const chosen = actions.find(({ Action }) => Action === code)?.Action;
    // A credit shows the notice and is still emitted below, so listeners receive create_credit as
    // well.
    if (chosen === 'create_credit') {
      this.modalService.showInfo('Раздел в разработке');
    }
    if (chosen) {
      this.createProduct.emit(chosen);
    }
  }
}
