import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, linkedSignal } from '@angular/core';
import { Observable, forkJoin, map, merge, of, switchMap, timer } from 'rxjs';
import { CompanyData } from '@/user';
import {
  AccordionItemComponent,
  AlertComponent,
  EmptyListComponent,
  IconComponent,
  UiButtonComponent,
} from '@/ui/kit';
import { SkeletonComponent } from '@/ui/shell';
import { CreditService } from '../credits/credit-service';
import type { ProductListModel } from '../models/product-list-model';
import { ProductService } from '../product-service';
import { ProductPlateRowsComponent } from './product-plate-rows';
import { ProductPlatesModel } from './product-plates-model';

/** So long, in ms, new balances wait for the restrictions and next payments that belong to them. */
const patience = 2000;

/** All that the company has at the bank. */
@Component({
  selector: 'product-plates-items',
  imports: [
    AccordionItemComponent,
    AlertComponent,
    EmptyListComponent,
    IconComponent,
    NgTemplateOutlet,
    ProductPlateRowsComponent,
    SkeletonComponent,
    UiButtonComponent,
  ],
  templateUrl: './product-plates-items.html',
  styleUrl: './product-plates-items.css',
})
export class ProductPlatesItemsComponent {
  private readonly productService = inject(ProductService);
  private readonly creditService = inject(CreditService);

  protected readonly products = new CompanyData({
    load: () => this.load(),
    reloadOn: this.productService.onProductChange(),
  });
  protected readonly plates = this.products.value;
  /** Not everything that the company has is shown, or nothing. */
  protected readonly isIncomplete = computed(
    () => !!this.products.error() || this.plates()?.List.IsComplete === false,
  );
  /** Captions of the open groups. A reload opens and closes them as at the beginning. */
  protected readonly open = linkedSignal({
    source: () => this.plates()?.List,
    computation: (): readonly string[] => ['Расчетные счета'],
  });

  /** Asks again for what the bank didn't tell. */
  completeList(): void {
    if (this.isIncomplete() && !this.products.isLoading()) {
      this.products.load();
    }
  }

  protected toggle(caption: string, isOpen: boolean): void {
    this.open.update((open) => (isOpen ? [...open, caption] : open.filter((other) => other !== caption)));
  }

  /**
   * At first balances come alone; restrictions and next payments are added when all of them are known. Plates that are
   * there already change in one step if they can, so that a restriction doesn't seem to be lifted.
   */
  private load(): Observable<ProductPlatesModel> {
    const wait = this.plates() ? timer(patience) : of(0);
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
