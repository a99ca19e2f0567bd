/** What the user can do with a product. */
export enum ProductAction {
  /** Opens the product's page. */
  select = 'select',
  product_info = 'product_info',
  requisites = 'requisites',
  stays = 'stays',
  credit_schedule = 'credit_schedule',
  direct_to_overdraft = 'direct_to_overdraft',
  directToAccCards = 'directToAccCards',
  rename = 'rename',
  show = 'show',
  hide = 'hide',
  pay = 'pay',
  refill = 'refill',
  payLoan = 'payLoan',
  withdraw = 'withdraw',
  block = 'block',
  /** Ends a block for good, or a temporary one. */
  unblock = 'unblock',
  unlock = 'unlock',
  limit_card = 'limit_card',
  notification = 'notification',
  create_card = 'create_card',
  close_contr = 'close_contr',
  graph = 'graph',
}
