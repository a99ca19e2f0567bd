import { NgComponentOutlet } from '@angular/common';
import {
  Component,
  ElementRef,
  Type,
  afterRenderEffect,
  computed,
  inject,
  input,
  linkedSignal,
  output,
  untracked,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Subject, debounceTime } from 'rxjs';
import { stopEvent } from '@/core/utilities';
import { ProductActionService } from '../actions/product-action-service';
import type { ProductBaseModel } from '../models/product-base-model';
import { ProductType } from '../models/product-type';
import { CreditlinePlateSmallItemComponent } from '../plates/creditline-plate-small-item';
import { AccountPlatesItemComponent } from './slides/account-plates-item';
import { CardPlatesItemComponent } from './slides/card-plates-item';
import { CreditPlatesItemComponent } from './slides/credit-plates-item';
import { DepositPlatesItemComponent } from './slides/deposit-plates-item';

const plates: Readonly<Record<ProductType, Type<unknown>>> = {
  [ProductType.Account]: AccountPlatesItemComponent,
  [ProductType.Card]: CardPlatesItemComponent,
  [ProductType.Credit]: CreditPlatesItemComponent,
  [ProductType.Deposit]: DepositPlatesItemComponent,
  [ProductType.CreditLine]: CreditlinePlateSmallItemComponent,
};

/** Milliseconds without movement after which the slide in sight counts as the chosen one. */
const restTime = 100;

/** Products as large plates, one in sight at a time. A swipe, the arrow keys or a dot lead to another. */
@Component({
  selector: 'product-plates',
  imports: [NgComponentOutlet],
  templateUrl: './product-plates.html',
  styleUrl: './product-plates.css',
})
export class ProductPlatesComponent {
  readonly products = input<readonly ProductBaseModel[]>([]);
  /** The product to start at; the first one when there is no such. */
  readonly id = input<string>();
  readonly slideChanged = output<ProductBaseModel>();

  protected readonly plates = plates;
  protected readonly scrolled = new Subject<void>();
  protected readonly activeIndex = computed(() =>
    Math.max(
      this.products().findIndex(({ Id }) => Id === this.activeId()),
      0,
    ),
  );

  private readonly productActionService = inject(ProductActionService);
  private readonly track = viewChild.required<ElementRef<HTMLElement>>('track');
  private readonly activeId = linkedSignal(this.id);

  constructor() {
    // The product in sight stays there when others before it come or go.
    afterRenderEffect(() => {
      this.products();
      this.id();
      this.slideTo(untracked(this.activeIndex), 'instant');
    });
    this.scrolled.pipe(debounceTime(restTime), takeUntilDestroyed()).subscribe(() => this.reportSlide());
  }

  /** Opens the product's page. */
  select(product: ProductBaseModel, event?: Event): void {
    stopEvent(event);
    this.productActionService.handleProductAction(product, 'select');
  }

  protected slideTo(index: number, behavior?: ScrollBehavior): void {
    const track = this.track().nativeElement;
    track.scrollTo({ left: index * track.clientWidth, behavior });
  }

  private reportSlide(): void {
    const { scrollLeft, clientWidth } = this.track().nativeElement;
    const index = Math.round(scrollLeft / clientWidth);
    // A slider on a covered page has no width, and so no index.
    const product: ProductBaseModel | undefined = this.products()[index];
    if (product && index !== this.activeIndex()) {
      this.activeId.set(product.Id);
      this.slideChanged.emit(product);
    }
  }
}
