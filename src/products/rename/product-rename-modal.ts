/*
 * Fills an alias form from the product, sends the trimmed name through the product service, and
 * dismisses itself with that name once the request succeeds. A failure is shown as an error
 * without dismissing, so the typed text stays for another try. Submitting the form and pressing
 * the button both lead to the same save method, which decides by itself whether anything is sent.
 */
import { Component, OnInit, computed, inject, input, signal } from '@angular/core';
import { finalize } from 'rxjs';
import { ModalPageBase, ModalService } from '@/ui/dialogs';
import { TextControlComponent } from '@/ui/forms/basic';
import { UiButtonComponent } from '@/ui/kit';
import type { ProductBaseModel } from '../models/product-base-model';
import { ProductType } from '../models/product-type';
import { ProductService } from '../product-service';
import { ProductAliasForm } from './product-alias-form';

/**
 * Gives a product a name of the user's own, and reports it once the bank has taken it:
 *
 *     modalService.open(ProductRenameModalComponent, { product });
 *
 * Pages that reload on `onProductChange` show the new name by themselves.
 */
@Component({
  selector: 'vn-product-rename-modal',
  imports: [TextControlComponent, UiButtonComponent],
  template: `
    <header class="modal__header"><h2 class="modal__title">Изменить название</h2></header>
    <form class="modal__content stack" (submit)="$event.preventDefault(); save()">
      <p>{{ caption() }}</p>
      <text-control [model]="form.alias" />
    </form>
    <footer class="modal__footer modal__footer_without-bg side-by-side">
      <vn-ui-button [enabled]="form.CanSubmit" [loading]="isSaving()" (onClick)="save()"
        >Применить</vn-ui-button
      >
      <vn-ui-button type="link" (onClick)="dismiss()">Отмена</vn-ui-button>
    </footer>
  `,
})
export class ProductRenameModalComponent extends ModalPageBase<string> implements OnInit {
  readonly product = input.required<ProductBaseModel>();

  protected readonly caption = computed(() =>
    this.product().ProductType === ProductType.Card
      ? 'Введите новое название карты'
      : 'Введите новое название счета',
  );
  protected readonly form = new ProductAliasForm();
  protected readonly isSaving = signal(false);

  private readonly productService = inject(ProductService);
  private readonly modalService = inject(ModalService);

  /**
   * A required input can't be read until Angular has set it, so the form is filled here and not in
   * the constructor.
   */
  ngOnInit(): void {
    this.form.fromModel(this.product().Alias);
  }

  protected save(): void {
    // Enter in the field gets here without the button, so the button's state alone would not stop
    // an unchanged name or a second request.
    if (!this.form.CanSubmit || this.isSaving()) {
      return;
    }
    const alias = this.form.toModel();
    this.isSaving.set(true);
    // `finalize` runs on success and failure alike; without it, an error would leave the flag set
    // and block every later save.
    this.productService
      .changeAlias(this.product().Id, alias)
      .pipe(finalize(() => this.isSaving.set(false)))
      .subscribe({
        next: () => this.dismiss(alias),
        error: (error: unknown) => this.modalService.showError(error),
      });
  }
}
