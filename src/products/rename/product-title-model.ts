import { WritableSignal, signal } from '@angular/core';
import { Subject } from 'rxjs';

export interface ProductTitleOptions {
  withQuotes?: boolean;
  withoutPen?: boolean;
  /** A tap on the title itself starts the editing. */
  clickEditEnable?: boolean;
}

/** A product's title where it can be renamed in place. Templates follow it. */
export class ProductTitleModel {
  readonly OnUpdatingName = new Subject<true>();

  private readonly alias: WritableSignal<string>;

  constructor(
    readonly Id: string,
    private readonly title: string,
    alias = '',
    readonly options: ProductTitleOptions = {},
  ) {
    this.alias = signal(alias);
  }

  get Title(): string {
    return this.alias() || this.title;
  }

  get FormattedTitle(): string {
    return this.options.withQuotes ? `«${this.Title}»` : this.Title;
  }

  get WithoutPen(): boolean {
    return !!this.options.withoutPen;
  }

  get ClickEditEnable(): boolean {
    return !!this.options.clickEditEnable;
  }

  updateAlias(alias: string): void {
    this.alias.set(alias);
    this.OnUpdatingName.next(true);
  }
}
