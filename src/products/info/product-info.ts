import { Component, booleanAttribute, computed, inject, input, output, untracked } from '@angular/core';
import { outputFromObservable, toObservable } from '@angular/core/rxjs-interop';
import { EMPTY, switchMap } from 'rxjs';
import { DetailRow, ProductInfoTableComponent, UiButtonComponent } from '@/ui/kit';
import { ProductActionService } from '../actions/product-action-service';
import type { ProductActionCode } from '../models/product-action';
import { ProductRenameViewModel } from '../rename/product-rename-view-model';
import { ProductTitleModel } from '../rename/product-title-model';
import type { ProductRequisitesViewModel } from '../requisites/product-requisites-view-model';

/** The facts about a product. The button that would send them by e-mail is locked. */
@Component({
  selector: 'vn-product-info',
  imports: [ProductInfoTableComponent, UiButtonComponent],
  template: `
    <vn-product-info-table [model]="rows()" />
    <div class="isLocked">
      <vn-ui-button type="link" [enabled]="false" (onClick)="sendRequisites.emit()"
        >Отправить на e-mail</vn-ui-button
      >
    </div>
  `,
  styles: `
    .isLocked {
      display: flex;
      align-items: center;
      justify-content: center;
    }
  `,
  host: { class: 'card card_pad stack' },
})
export class ProductInfoComponent {
  readonly product = input<ProductRequisitesViewModel>();
  readonly canBlock = input(false, { transform: booleanAttribute });

  readonly productInfoTable = computed(() => {
    const product = this.product();
    // Filling its form writes signals.
    return product && untracked(() => new ProductRenameViewModel(product));
  });
  readonly RenameModel = computed(() => {
    const product = this.product();
    return product && new ProductTitleModel(product.Id, product.Title, product.Alias);
  });

  readonly sendRequisites = output<void>();
  /** The product was given a new name through `RenameModel`. */
  readonly reloadNameOn = outputFromObservable(
    toObservable(this.RenameModel).pipe(switchMap((title) => title?.OnUpdatingName ?? EMPTY)),
  );

  protected readonly rows = computed(() =>
    this.productInfoTable()?.InfoTable.map(({ text, value }) => new DetailRow(text, value)),
  );

  private readonly productActionService = inject(ProductActionService);

  applyAction(action: ProductActionCode): void {
    const product = this.product();
    if (product) {
      this.productActionService.handleProductAction(product.Model, action);
    }
  }

  /** Blocks an active product, and unblocks any other. */
  editStatus(): void {
    this.applyAction(this.product()?.Active ? 'block' : 'unblock');
  }
}
