import {
  Component,
  ElementRef,
  afterRenderEffect,
  computed,
  inject,
  linkedSignal,
  viewChild,
} from '@angular/core';
import { Observable, forkJoin, map, merge, of, switchMap, timer } from 'rxjs';
import { WebStorage } from '@/core/storage';
import { SkeletonService } from '@/core/tasks';
import { CompanyData, DataService } from '@/user';
import { AccordionItemComponent, EmptyListComponent, IconComponent } from '@/ui/kit';
import { LoadFailureComponent, SkeletonComponent } from '@/ui/shell';
import { CreditService } from '../credits/credit-service';
import type { ProductListModel } from '../models/product-list-model';
import { ProductService } from '../product-service';
import { ProductPlateRowsComponent } from './product-plate-rows';
import { ProductPlatesModel } from './product-plates-model';

/** Milliseconds for which a reload keeps the former plates while restrictions and next payments are still loading. */
const detailsTimeout = 2000;
const heightKey = 'PRODUCTS_HEIGHT';
/** Pixels from one waiting shape to the next. */
const shapeHeight = 124;
const openAtFirst: readonly string[] = ['Расчетные счета'];

/** All that the company has at the bank. */
@Component({
  selector: 'product-plates-items',
  imports: [
    AccordionItemComponent,
    EmptyListComponent,
    IconComponent,
    LoadFailureComponent,
    ProductPlateRowsComponent,
    SkeletonComponent,
  ],
  templateUrl: './product-plates-items.html',
  styleUrl: './product-plates-items.css',
})
export class ProductPlatesItemsComponent {
  private readonly productService = inject(ProductService);
  private readonly creditService = inject(CreditService);
  private readonly dataService = inject(DataService);
  private readonly skeletonService = inject(SkeletonService);

  protected readonly products = new CompanyData({
    load: () => this.load(),
    reloadOn: this.productService.onProductChange(),
  });
  protected readonly plates = this.products.value;
  /** Pixels that the products took here the last time. */
  protected readonly formerHeight = new WebStorage().getValue<number>(heightKey);
  protected readonly waitingGroups = Array.from({
    length: this.formerHeight ? Math.max(1, Math.floor(this.formerHeight / shapeHeight)) : 6,
  });
  /** Some or all of the company's products are not shown. */
  protected readonly isIncomplete = computed(
    () => !!this.products.error() || this.plates()?.List.IsComplete === false,
  );
  /**
   * Captions of the open groups. Another company or a pull-to-refresh starts them anew; a reload that the user didn't
   * ask for leaves them, or a group would close under their finger.
   */
  protected readonly open = linkedSignal({
    source: () => this.dataService.getPersonalKey(),
    computation: () => openAtFirst,
  });

  private readonly content = viewChild<ElementRef<HTMLElement>>('content');

  constructor() {
    afterRenderEffect(() => {
      // They have none under the cabinet's first waiting shapes, nor while another tab is open.
      const isShown = this.plates() && !this.skeletonService.Loading;
      const height = isShown && this.content()?.nativeElement.offsetHeight;
      if (height) {
        new WebStorage().setValue(heightKey, height);
      }
    });
  }

  /** Asks again for what the bank didn't tell. */
  completeList(): void {
    if (this.isIncomplete() && !this.products.isLoading()) {
      this.products.load();
    }
  }

  /** The user has pulled the page down. */
  closeGroups(): void {
    this.open.set(openAtFirst);
  }

  protected toggle(caption: string, isOpen: boolean): void {
    this.open.update((open) => (isOpen ? [...open, caption] : open.filter((other) => other !== caption)));
  }

  /**
   * At first balances come alone; restrictions and next payments are added when all of them are known. Plates that are
   * there already change in one step if they can, so that a restriction doesn't seem to be lifted.
   */
  private load(): Observable<ProductPlatesModel> {
    const wait = this.plates() ? timer(detailsTimeout) : of(0);
    return this.productService.getList().pipe(
      switchMap((list) => merge(wait.pipe(map(() => list)), this.loadDetails(list))),
      map((list) => {
        if (!list.IsComplete && !list.AllProducts.length) {
          throw new Error('No list of products could be loaded');
        }
        return new ProductPlatesModel(list);
      }),
    );
  }

  private loadDetails(list: ProductListModel): Observable<ProductListModel> {
    return forkJoin([
      this.productService.checkAccounts(list.Accounts, true),
      this.creditService.loadCreditPayments(list.Credits),
    ]).pipe(map(() => list));
  }
}
