import type { IconName } from '@/ui/kit';

/** A kind of payment, or what belongs to payments, as menus offer it. */
export interface TransferKind {
  readonly title: string;
  readonly cssClass: keyof typeof transferKindIcons;
  /** Tells it from the other kinds of its `cssClass`. */
  readonly icon?: IconName;
  /** The page that creates such a payment. */
  readonly routeParams: readonly [string];
  /** The page that creates a template of it. */
  readonly createTemplate?: readonly [string];
  readonly locked?: boolean;
}

/** The picture of a kind by its `cssClass`. */
export const transferKindIcons = {
  rur: 'ruble',
  budget: 'bank',
  currency: 'currency',
  'my-accounts': 'repeat',
  contragents: 'people',
  templates: 'template',
  autopay: 'schedule',
} as const satisfies Readonly<Record<string, IconName>>;

export const TransferKindsMenu = {
  operation_payment_rub: {
    title: 'Рублевый платёж',
    cssClass: 'rur',
    routeParams: ['/cabinet/operations/payment-order-rub'],
    createTemplate: ['/cabinet/template/create/payment-order-rub'],
  },
  operation_payment_tax: {
    title: 'Бюджетный',
    cssClass: 'budget',
    routeParams: ['/cabinet/operations/payment-order-budget/nalog'],
    createTemplate: ['/cabinet/template/create/payment-order-budget'],
  },
  operation_payment_currency: {
    title: 'Валютный',
    cssClass: 'currency',
    icon: 'globe',
    routeParams: ['/cabinet/operations/payment-order-curr'],
  },
  operation_payment_client: {
    title: 'Между своими счетами',
    cssClass: 'my-accounts',
    routeParams: ['/cabinet/operations/my-accounts'],
    createTemplate: ['/cabinet/template/create/my-accounts'],
  },
  operation_buy_currency: {
    title: 'Покупка валюты',
    cssClass: 'currency',
    icon: 'income',
    routeParams: ['/cabinet/currency-exchange/buy'],
  },
  operation_sell_currency: {
    title: 'Продажа валюты',
    cssClass: 'currency',
    icon: 'outcome',
    routeParams: ['/cabinet/currency-exchange/sell'],
  },
  operation_payment_contragents: {
    title: 'Контрагенты',
    cssClass: 'contragents',
    routeParams: ['/cabinet/contragents'],
  },
  operation_payment_templates: {
    title: 'Шаблоны',
    cssClass: 'templates',
    routeParams: ['/cabinet/template'],
  },
  operation_payment_autopay: {
    title: 'Автоплатежи',
    cssClass: 'autopay',
    routeParams: ['/cabinet/template/autopay'],
  },
} as const satisfies Readonly<Record<string, TransferKind>>;

/** The kinds of payment that the user can make, in the order in which menus offer them. */
export const paymentKinds: readonly TransferKind[] = [
  TransferKindsMenu.operation_payment_rub,
  TransferKindsMenu.operation_payment_tax,
  TransferKindsMenu.operation_payment_currency,
  TransferKindsMenu.operation_payment_client,
  TransferKindsMenu.operation_buy_currency,
  TransferKindsMenu.operation_sell_currency,
];
