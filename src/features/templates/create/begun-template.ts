import { inject } from '@angular/core';
import { Router } from '@angular/router';
import { paymentOrderPage } from '@/documents';
import { PaymentOrderModelBase } from '@/payments/orders';
import { createPages } from '../template-urls';

/** What the user has typed in the form for another kind of payee. It travels as the `info` of one navigation. */
export class BegunTemplate {
  constructor(
    readonly order: PaymentOrderModelBase,
    readonly name: string,
  ) {}

  /** The page that goes on with it. */
  get page(): string {
    return `${createPages}/${paymentOrderPage(this.order.CorrType)}`;
  }

  /** What the page that is being opened was handed. */
  static take(): BegunTemplate | undefined {
    const info = inject(Router).currentNavigation()?.extras.info;
    return info instanceof BegunTemplate ? info : undefined;
  }
}
