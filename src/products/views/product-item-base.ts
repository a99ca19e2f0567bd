import { Directive, computed, inject, input, output, signal } from '@angular/core';
import { stopEvent } from '@/core/utilities';
import { ProductActionService } from '../actions/product-action-service';
import type { ProductActionCode } from '../models/product-action';
import type { ProductBaseModel } from '../models/product-base-model';
import { ProductTitleModel } from '../rename/product-title-model';
import { ProductVisibilityService } from '../visibility/product-visibility-service';
import { ProductViewModel } from './product-view-model';

/** A plate or row of one product. It is given either the `product` or a view `model` of it. */
@Directive()
export abstract class ProductItemBase<
  Product extends ProductBaseModel = ProductBaseModel,
  View extends ProductViewModel<Product> = ProductViewModel<Product>,
> {
  readonly product = input<Product>();
  readonly givenModel = input<View | undefined>(undefined, { alias: 'model' });
  /** For items whose parent decides where a tap leads. */
  readonly NavigateClick = output<void>();

  /** One that is made from the product follows its being hidden and shown. */
  readonly model = computed(() => {
    const product = this.product();
    return product && this.visibility.Value ? this.createViewModel(product) : this.givenModel()!;
  });
  /** The name is being edited in place. */
  readonly EditMode = signal(false);
  readonly RenameModel = computed(() => {
    const { Id, Title, Alias } = this.model();
    return new ProductTitleModel(Id, Title, Alias, { withoutPen: true });
  });

  private readonly productActionService = inject(ProductActionService);
  private readonly visibility = inject(ProductVisibilityService).getVisibilityOptions();

  /** Carries out an entry of the menu; while the name is edited, only "rename" acts. */
  selectMenu(action: ProductActionCode, event?: Event): void {
    if (action === 'rename') {
      this.toggleRenameMode();
      return;
    }
    stopEvent(event);
    if (!this.EditMode()) {
      this.productActionService.handleProductAction(this.model().Model, action);
    }
  }

  toggleRenameMode(event?: Event): void {
    stopEvent(event);
    this.EditMode.update((isOn) => !isOn);
  }

  /** An item that names a `View` of its own overrides this. */
  protected createViewModel(product: Product): View {
    return new ProductViewModel(product) as View;
  }

  protected openProduct(): void {
    this.selectMenu('select');
  }

  protected openOverdraft(overdraft: ProductBaseModel): void {
    this.productActionService.handleProductAction(this.model().Model, 'direct_to_overdraft', overdraft);
  }
}
