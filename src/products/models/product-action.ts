/** The pages of a product. */
export enum ProductAction {
  /** Its first page. */
  select = 'select',
  product_info = 'product_info',
  requisites = 'requisites',
  stays = 'stays',
  credit_schedule = 'credit_schedule',
  directToAccCards = 'directToAccCards',
  direct_to_overdraft = 'direct_to_overdraft',
}
