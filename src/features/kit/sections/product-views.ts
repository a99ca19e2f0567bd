/*
 * Shows the company's products as slides, as a table and as single registry items, with details
 * and actions for one chosen product. The slides report an id, and that id together with the
 * loaded list decides which product the detail view, the requisites form and the menu work on. The
 * same loaded list supplies the id for the credits sample and the model for the registry sample.
 * Sending requisites and picking a menu action each end in a call to a service.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { finalize } from 'rxjs';
import {
  ProductActionService,
  ProductLookupService,
  ProductRequisitesViewModel,
  ProductService,
  ProductType,
} from '@/products';
import type { SendRequisitesDto } from '@/products';
import { ProductInfoComponent, ProductInfoSendComponent, ProductMenuComponent } from '@/products/info';
import {
  AccountPlatesItemComponent,
  ProductItemRegistry,
  ProductListComponent,
  ProductListItemGenericComponent,
  ProductPlatesListComponent,
} from '@/products/lists';
import { ModalService } from '@/ui/dialogs';
import { UiButtonComponent } from '@/ui/kit';
import { Sample, SectionPage } from '@/ui/showcase';
import { CompanyData } from '@/user';

/** The company's products as slides and as a table, and the views of a single one. */
@Component({
  selector: 'vn-product-views-section',
  imports: [
    ProductInfoComponent,
    ProductInfoSendComponent,
    ProductListComponent,
    ProductListItemGenericComponent,
    ProductPlatesListComponent,
    Sample,
    SectionPage,
    UiButtonComponent,
  ],
  providers: [
    {
      provide: ProductItemRegistry,
      multi: true,
      useValue: { Type: ProductType.Account, Components: { plate: AccountPlatesItemComponent } },
    },
  ],
  template: `
    <vn-section title="Списки продуктов">
      <vn-sample title="Слайды"><product-plates-list (changedId)="chosenId.set($event)" /></vn-sample>
      @if (chosen(); as product) {
        <vn-sample title="О продукте на слайде">
          <div class="stack">
            <vn-product-info [product]="product" />
            <vn-product-info-send
              class="card card_pad"
              [productId]="product.Id"
              [loading]="isSending()"
              (submitRequisites)="send($event)"
            />
            @if (product.ProductActions.length) {
              <vn-ui-button type="secondary" (onClick)="openMenu(product)">Меню продукта</vn-ui-button>
            }
          </div>
        </vn-sample>
      }
      <vn-sample title="Таблица; строка сдвигается влево">
        <product-list (createProduct)="wanted.set($event)" />
        <p class="text-small" role="status">{{ wanted() }}</p>
      </vn-sample>
      <vn-sample title="Только кредиты, начиная со второго">
        <product-plates-list [type]="credit" [id]="list.value()?.Credits?.at(1)?.Id" />
      </vn-sample>
      <vn-sample title="Элемент из реестра">
        <vn-product-list-item-generic name="plate" [model]="list.value()?.Accounts?.at(0)" />
      </vn-sample>
    </vn-section>
  `,
})
export class ProductViewsSection {
  private readonly productService = inject(ProductService);
  private readonly lookups = inject(ProductLookupService);
  private readonly productActionService = inject(ProductActionService);
  private readonly modalService = inject(ModalService);

  /**
   * Templates reach only members of the class, so the enum value is exposed here for the credits
   * sample.
   */
  protected readonly credit = ProductType.Credit;
  protected readonly list = new CompanyData({
    load: () => this.productService.getList(),
    reloadOn: this.productService.onProductChange(),
  });
  /**
   * Holds the id last reported by the slides; the detail view reads it through `chosen`.
   */
  protected readonly chosenId = signal('');
  protected readonly chosen = computed(() => {
    // Until a list has arrived there is nothing to search, `chosen` stays undefined and the
    // template leaves the detail sample out.
    const products = this.list.value()?.AllProducts ?? [];
    // The reported id wins even for a product whose IsShow is false. With products 7 (not shown)
    // and 8 (shown), id 7 gives 7, while an id that matches nothing, such as 9, gives 8.
    const product =
      products.find(({ Id }) => Id === this.chosenId()) ?? products.find(({ IsShow }) => IsShow);
    // The computed signal keeps one view model until the list or the id changes; then a new one is
    // built, and changes made to the old one by `openMenu` are not carried over.
    return product && new ProductRequisitesViewModel(product);
  });
  protected readonly isSending = signal(false);
  protected readonly wanted = signal('');

  protected send(request: SendRequisitesDto): void {
    // Raised before the request starts; `finalize` lowers it after success and failure alike, so
    // the form can't stay in its loading state.
    this.isSending.set(true);
    this.lookups
      .sendRequisitesEmail(request)
      .pipe(finalize(() => this.isSending.set(false)))
      .subscribe({
        next: () => this.modalService.showSuccess('Реквизиты отправлены.'),
        error: (error: unknown) => this.modalService.showError(error),
      });
  }

  protected async openMenu(product: ProductRequisitesViewModel): Promise<void> {
    // Has to come first, because the dialog takes `ProductActions` as its items when it is opened.
    product.updateProductAction();
    const item = await this.modalService.open(ProductMenuComponent, { items: product.ProductActions });
    // A dialog that yields no item means no action is run.
    if (item) {
      this.productActionService.handleProductAction(product.Model, item.Action);
    }
  }
}
