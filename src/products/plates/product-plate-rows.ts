/*
 * Lists the products of a group, choosing a component for each by its `GroupName`. A long list is
 * cut, and a button with the total count unfolds it. `shown` depends on the input and `showsAll`,
 * `rest` is what `shown` leaves over, and the warning on the button depends on `rest`.
 */
import { NgComponentOutlet } from '@angular/common';
import { Component, Type, computed, input, signal } from '@angular/core';
import { IconComponent } from '@/ui/kit';
import { AccountModel } from '../models/account-model';
import { AccountPlateSmallItemComponent } from './account-plate-small-item';
import { CreditPlateSmallItemComponent } from './credit-plate-small-item';
import { CreditlinePlateSmallItemComponent } from './creditline-plate-small-item';
import { DepositPlateSmallItemComponent } from './deposit-plate-small-item';
import type { ProductViewModel } from '../views/product-view-model';

/** More than these would push the buttons below them out of sight: the rest is shown on demand. */
const shownAtFirst = 5;

/**
 * Keys are values of `GroupName`. A name that is missing here renders nothing, so a new kind of
 * product needs an entry, and its component must have an input called `model`.
 */
const plates: Readonly<Record<string, Type<unknown>>> = {
  account: AccountPlateSmallItemComponent,
  credit: CreditPlateSmallItemComponent,
  deposit: DepositPlateSmallItemComponent,
  creditline: CreditlinePlateSmallItemComponent,
};

/** The plates of a group under each other. */
@Component({
  selector: 'vn-product-plate-rows',
  imports: [IconComponent, NgComponentOutlet],
  template: `
    @for (product of shown(); track product.Id) {
      <ng-container *ngComponentOutlet="plates[product.Model.GroupName]; inputs: { model: product }" />
    }
    @if (rest().length) {
      <button type="button" class="row" (click)="showsAll.set(true)">
        <span class="row__text text-strong">Показать все ({{ products().length }})</span>
        @if (restHasLimits()) {
          <vn-icon class="limits" name="warning" />
          <span class="only-spoken">Имеются ограничения</span>
        }
        <vn-icon class="arrow" name="down" />
      </button>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .row {
      border-top: 1px solid var(--line);
    }
    .row__text {
      color: var(--accent-ink);
    }
    .limits {
      color: var(--error-ink);
    }
  `,
})
export class ProductPlateRowsComponent {
  readonly products = input.required<readonly ProductViewModel[]>();

  protected readonly plates = plates;
  /**
   * Nothing here sets it back, so the list stays unfolded when new products arrive.
   */
  protected readonly showsAll = signal(false);
  /**
   * Six products are all shown; of seven, five are shown and two wait behind the button.
   */
  protected readonly shown = computed(() => {
    const products = this.products();
    // A button in place of a single plate would save no room.
    return this.showsAll() || products.length <= shownAtFirst + 1
      ? products
      : products.slice(0, shownAtFirst);
  });
  /**
   * Works by length because `shown` is always the beginning of `products`.
   */
  protected readonly rest = computed(() => this.products().slice(this.shown().length));
  /**
   * Warns of arrested or limited accounts that are still folded away; other kinds of product don't
   * count.
   */
  protected readonly restHasLimits = computed(() =>
    this.rest().some(({ Model }) => Model instanceof AccountModel && (Model.Arrests || Model.IsLimited)),
  );
}
