import { ApiPaths, clientCustomPath, clientPath, optionalClientPath, servicePath } from './api-paths';
import { flag, from, group, options, present, settings, truthy } from './options';

export class ProductEndPoints extends options({
  GetProducts: clientPath('product'),
  GetAccounts: clientPath('account'),
  GetCards: clientCustomPath(truthy('card')),
  GetCredits: clientPath('credit'),
  GetDeposits: clientCustomPath(truthy('deposit')),
  GetCreditLines: optionalClientPath(),
  GetAccountStays: clientPath(truthy('account/stays')),
  GetAccountCardIndex: clientPath('cardIndex/account'),
  GetAccountUserInfo: clientPath('other_corr/acc'),
  GetCardUserInfo: clientPath('other_corr/card'),
  GetPhoneUserInfo: clientPath('other_corr/phone'),
  GetCardBinInfo: servicePath('bank_bin'),
  PutProductAlias: clientPath('product/change_alias'),
  SendProductRequisitesEmail: clientPath('send/transfer_detail/product'),
  getMyFinance: clientPath('my_finance'),

  GetCardHistory: clientPath(truthy('')),
  PostLockCard: clientPath('request/process/lock_card_request'),
  PostUnlockCard: clientCustomPath('request/process/unlock_card_request'),
  GetCardBlockSetup: optionalClientPath(),
  GetCardLockReasons: servicePath('lock_card_reasons'),
  GetProgCard: servicePath('progcard'),
  RequestOpenCard: clientPath('request/process/fl_request_open_card'),
  RequestOpenAdditCard: clientPath('request/process/fl_request_open_addit_card'),

  GetProgAcc: servicePath('prog_acc'),
  RequestOpenAcc: clientPath('request/process/request_open_acc'),
  GetNsoConditions: servicePath('nso_condition'),
  GetNsoRates: servicePath('nso_rate'),
  GetNsoContracts: optionalClientPath(),
  GetNsoOperations: optionalClientPath(),
  GetSmsInformAccounts: optionalClientPath(),

  CreateDeposit: clientPath('request/process/open_contr'),
  CloseDeposit: clientPath('request/process/close_contr'),
  GetDepositProductParam: clientPath('request/process/open_contr?mode=products'),

  GetCreditPaymentSchedule: clientPath('payment_schedule'),
  GetProgCredit: servicePath('credit_type'),
  GetProgGroupCredit: servicePath('credit_type_group'),
  CreateCredit: clientPath('open_credit'),
  GetService: servicePath(''),
}) {
  /** One of the bank's public dictionaries. */
  GetServiceEndPoints(name: string): string {
    return this.GetService + name;
  }

  GetCardLimits(cardId: string): string {
    return `${ApiPaths.ClientRestPath}${ApiPaths.RestCustom}card/${encodeURIComponent(cardId)}/limits`;
  }

  /** The pictures of cards made of a kind of plastic. */
  GetImageTypeCard(plasticType: string): string {
    return `${this.GetServiceEndPoints('card_image')}&plasticType=${encodeURIComponent(plasticType)}`;
  }

  /** Where a deposit is opened whose orders have an interface of their own. */
  CreateDepositCustom(prefix = ''): string {
    return `${ApiPaths.ClientRestPath}${prefix && `${prefix}/`}request/process/open_contr`;
  }
}

/** How the lists of products are loaded. */
export class ProductServiceOptions extends options({
  /** A list that fails counts as empty. */
  CatchErrors: flag(true),
  LoadProductsSeparatly: flag(true),
  /** Accounts under arrest or with a card file get the details loaded. */
  CheckAccounts: flag(true),

  /** The bank refreshes its data before it answers. */
  Sync: flag(),
  SyncAccounts: from('sync_accounts', flag()),
  SyncCards: from('sync_cards', flag()),
  SyncDeposits: from('sync_deposits', flag()),
  SyncCredits: from('sync_credits', flag()),

  WithBlocked: from('with_blocked', flag(true)),
  AccountsWithBlocked: from('accounts_with_blocked', flag()),
  CardsWithBlocked: from('cards_with_blocked', flag()),
  DepositsWithBlocked: from('deposits_with_blocked', flag()),

  OnCreditLines: flag(),
  UsePlanBalance: flag(),
  OffGetAccounts: flag(),
  OffGetCards: flag(),
  OffGetCredits: flag(),
  OffGetDeposits: flag(),
  /** Statuses of cards that an account doesn't list. */
  HideCardsInAccountByStatus: present<readonly string[]>([]),
}) {}

/** The bank's codes for kinds and states of credits, and what is shown of products. */
export class ProductBasicOptions extends options({
  CreditStatuses: truthy<{ opened: string; closed: string; outstanding: string }>(),
  CreditTypes: truthy<{ loan: readonly string[]; overdraft: string }>(),
  CreditCodes: truthy<Record<'overdraft' | 'overdraftV2' | 'loan' | 'tranche' | 'line', string>>(),
  /** Payments of one day count as one. */
  MergeCreditPayments: flag(),
  UsePaymentByOverdraft: present(false),
  HideCurrencyAccounts: flag(),
  HideCardBalance: flag(),
}) {}

export const ProductSettings = settings('product', {
  ProductServiceOptions: group('productServiceOptions', ProductServiceOptions),
  ProductEndPoints: group('productEndPoints', ProductEndPoints),
  ProductBasicOptions: group('productBasicOptions', ProductBasicOptions),
});
