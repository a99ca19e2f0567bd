/*
 * Turns action codes into menu entries with a title, a style and an order. `createModel` looks the
 * code up in a catalogue and the constructor fills in what the entry leaves out. The version for
 * cards asks its own catalogue first and falls back on the general one. A code found in neither
 * gives undefined, which callers have to handle.
 */
import type { ProductActionCode } from '../models/product-action';

interface Entry {
  title: string;
  description?: string;
  active?: boolean;
  /**
   * Left out, the action's code serves as the class.
   */
  cssClass?: string;
  /**
   * Left out, it becomes 1000, far above the 1 to 4 given in the catalogue.
   */
  order?: number;
}

/**
 * Partial, because not every code has an entry; this is why a lookup may give undefined.
 */
type Catalogue = Partial<Record<ProductActionCode, Entry>>;

const catalogue: Catalogue = {
  pay: { title: 'Оплатить', order: 1 },
  payOrTransfer: { title: 'Перевести или оплатить', order: 1 },
  block: { title: 'Заблокировать', order: 2 },
  lock: { title: 'Заблокировать временно', order: 2 },
  unblock: { title: 'Разблокировать', order: 2 },
  unlock: { title: 'Разблокировать', order: 2 },
  refill: { title: 'Пополнить', order: 2 },
  payLoan: { title: 'Совершить регулярный платёж', order: 2 },
  withdraw: { title: 'Снять', order: 2, cssClass: 'depositWithdraw' },
  depositChangeAcc: { title: 'Изменить счёт выплаты', order: 2 },
  show: { title: 'Показать', order: 3 },
  hide: { title: 'Скрыть', order: 4 },
  unblockCard: { title: 'Разблокировать карту' },
  template: { title: 'Шаблон' },
  close_contr: { title: 'Закрыть' },
  product_info: { title: 'О продукте', cssClass: 'productInfo' },
  rename: { title: 'Переименовать', cssClass: 'productRename', active: false },
  limit_card: { title: 'Лимиты' },
  notification: { title: 'Оповещения' },
  create_card: { title: 'Заказать карту' },
  graph: { title: 'График начислений' },
  transfer: { title: 'Перевести' },
  requisites: { title: 'Реквизиты' },
};

/**
 * An entry here replaces the general one whole, without merging. rename for a card is therefore
 * active and has the class 'rename', though the general entry is inactive and has 'productRename'.
 */
const cardCatalogue: Catalogue = {
  rename: { title: 'Редактировать название' },
  close_card: { title: 'Закрыть карту', active: false },
  block_card: { title: 'Заблокировать карту' },
  unblock_card: { title: 'Разблокировать карту' },
  recreate_card: { title: 'Перевыпустить карту', active: false },
  change_limits_card: { title: 'Изменить расходные лимиты' },
  set_limits_card: { title: 'Установить лимиты по карте' },
  restore_limits_card: { title: 'Установить исходные лимиты' },
  change_distribution_card: {
    title: 'Установить раздельный баланс на картах (без возможности обратного перехода)',
  },
};

/** An entry of a product's menu. */
export class ProductActionModel {
  readonly Action: ProductActionCode;
  readonly Title: string;
  readonly Description: string;
  readonly CssClass: string;
  /** The entry can be chosen. */
  Active: boolean;
  Order: number;
  /**
   * The constructor takes no value for this, so each new entry starts visible.
   */
  Hidden = false;

  /**
   * Defaults replace only undefined, so `active: false` survives. `cssClass` can default to
   * `action` because `action` is unpacked before it.
   */
  constructor({
    action,
    title,
    description = '',
    active = true,
    cssClass = action,
    order = 1000,
  }: Entry & { action: ProductActionCode }) {
    this.Action = action;
    this.Title = title;
    this.Description = description;
    this.CssClass = cssClass;
    this.Active = active;
    this.Order = order;
  }

  /** Nothing for an action that stands in no menu. */
  static createModel(action: ProductActionCode): ProductActionModel | undefined {
    const entry = catalogue[action];
    // `&&` passes on the undefined of a missing entry instead of building a model without a title.
    return entry && new ProductActionModel({ action, ...entry });
  }
}

/** An entry of a card's menu, which also knows the claims about cards. */
export class ProductActionItem extends ProductActionModel {
  static override createModel(action: ProductActionCode): ProductActionModel | undefined {
    const entry = cardCatalogue[action];
    // The fallback builds a plain `ProductActionModel`: 'rename' gives a `ProductActionItem`, but
    // 'pay' doesn't, so `instanceof` doesn't tell whether an entry belongs to a card's menu.
    return entry ? new ProductActionItem({ action, ...entry }) : super.createModel(action);
  }
}
