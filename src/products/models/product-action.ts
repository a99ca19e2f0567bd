/** What a user may ask of a product. */
export enum ProductAction {
  /**
   * Each value repeats its member's name, in whichever style that name is written.
   * `ProductActionCode` is made of the values, so changing one also changes which plain strings
   * the compiler accepts.
   */
  select = 'select',
  pay = 'pay',
  payOrTransfer = 'payOrTransfer',
  repay = 'repay',
  payLoan = 'payLoan',
  refill = 'refill',
  transfer = 'transfer',
  withdraw = 'withdraw',
  block = 'block',
  unblock = 'unblock',
  lock = 'lock',
  unlock = 'unlock',
  /**
   * Differs from the claim `unblock_card` below, and from `unblock` and `unlock` above: these are
   * four separate codes, and a comparison with the wrong one simply doesn't match.
   */
  unblockCard = 'unblockCard',
  show = 'show',
  hide = 'hide',
  copyReq = 'copyReq',
  copy_info = 'copy_info',
  close_contr = 'close_contr',
  product_info = 'product_info',
  rename = 'rename',
  template = 'template',
  create_card = 'create_card',
  create_deposit = 'create_deposit',
  create_account = 'create_account',
  create_credit = 'create_credit',
  take_credit = 'take_credit',
  limit_card = 'limit_card',
  notification = 'notification',
  overdraft = 'overdraft',
  depositChangeAcc = 'depositChangeAcc',
  graph = 'graph',
  stays = 'stays',
  requisites = 'requisites',
  card_file = 'card_file',
  create_nso = 'create_nso',
  creditCreateTranche = 'creditCreateTranche',
  createSalaryProject = 'createSalaryProject',
  credit_schedule = 'credit_schedule',
  selectCard = 'selectCard',
  direct_to_overdraft = 'direct_to_overdraft',
  directToAccCards = 'directToAccCards',
  send_requisites_email = 'send_requisites_email',
  cards_replenishment = 'cards_replenishment',
}

/** Claims about cards; the cards' own pages carry them out. */
export type CardClaimAction =
  | 'to_account_cards'
  | 'close_card'
  | 'block_card'
  | 'unblock_card'
  | 'recreate_card'
  | 'change_distribution_card'
  | 'change_secret_word_card'
  | 'change_recreate_card'
  | 'change_limits_card'
  | 'set_limits_card'
  | 'restore_limits_card'
  | 'close_corp_acc';

/**
 * The template turns the enum into the union of its string values, so a plain "pay" fits here,
 * though not where `ProductAction` itself is asked for. The enum and the claims share no value.
 */
export type ProductActionCode = `${ProductAction}` | CardClaimAction;
