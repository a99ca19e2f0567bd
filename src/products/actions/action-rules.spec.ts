/*
 * Checks `getProductActions` from both sides: without transfer lists the product's own state
 * decides about moving money, with them only the lists and the kind of product do. Menus are
 * compared as action names joined by spaces, so a wrong order fails as well as a wrong choice. The
 * last test covers `setPositionActions` by itself.
 */
import { AccountModel } from '../models/account-model';
import { CardModel } from '../models/card-model';
import { CreditLineModel } from '../models/credit-line-model';
import { CreditModel } from '../models/credit-model';
import { ProductAction } from '../models/product-action';
import type { ProductBaseModel } from '../models/product-base-model';
import { ProductDepositModel } from '../models/product-deposit-model';
import { ProductListModel } from '../models/product-list-model';
import { getProductActions, setPositionActions } from './action-rules';

const active = { id: '1', status: 'new', balance: 500 };
/**
 * With an opening date a credit is expected to offer payLoan, without one refill.
 */
const lent = { ...active, creditInformation: { openDate: '2026-01-15' } };
/**
 * The balance of 500 is half the original amount. A `limitFactor` of '0,1' leaves money to
 * withdraw; '0,5' takes up the whole balance, and the comparison is strict.
 */
const deposit = (more: object) =>
  new ProductDepositModel({ ...active, depositIsRemove: 'true', originalAmount: 1000, ...more });

// A type 3 card offers pay either way: with money among the transfers, with a balance of 0 at the
// very end.
it.each<[ProductBaseModel, string]>([
  [new AccountModel(active), 'refill pay rename hide product_info'],
  [new AccountModel({ ...active, balance: 0, type: '7' }), 'refill rename hide product_info create_card'],
  [
    new CardModel({ ...active, type: '3' }),
    'refill pay rename hide block product_info limit_card notification',
  ],
  [
    new CardModel({ ...active, balance: 0, type: '3' }),
    'refill rename hide block product_info limit_card notification pay',
  ],
  [new CardModel({ status: 'inactive' }), 'unblock hide'],
  [new CardModel({ status: 'tmpblock' }), 'unlock hide'],
  [new CardModel({ status: 'softblock' }), 'unlock hide'],
  [new CreditModel(lent), 'payLoan rename hide product_info'],
  [new CreditModel(active), 'refill rename hide product_info'],
  [
    deposit({ depositIsMove: true, limitFactor: '0,1' }),
    'refill withdraw rename hide close_contr product_info graph',
  ],
  [deposit({ limitFactor: '0,5' }), 'rename hide close_contr product_info graph'],
  [deposit({}), 'rename hide close_contr product_info graph'],
  [new CreditLineModel(active), ''],
])('offers by the state of the product: %#', (product, actions) =>
  expect(getProductActions(product).join(' ')).toBe(actions),
);

it.each<[ProductBaseModel, string]>([
  [new AccountModel({ id: '1' }), 'refill pay'],
  [new AccountModel({ ...active, id: '2' }), ''],
  [Object.assign(new CardModel({ id: '9' }), { AccountId: '1' }), 'refill pay'],
  [new CreditModel(lent), 'payLoan'],
  [deposit({}), 'refill withdraw'],
])('offers the transfers that the bank allows: %#', (product, transfers) => {
  // Only account 1 is in the lists. Account 2 is active and has money, yet gets no transfers; card
  // 9 gets them through its `AccountId`.
  const allowed = ProductListModel.fromDto({ accounts: { id: '1' } });
  const actions = getProductActions(product, { AccIdProducts: allowed, CorrAccIdProducts: allowed });
  // Transfers stand before rename, so the slice keeps just them; with rename first it is empty.
  expect(actions.slice(0, actions.indexOf(ProductAction.rename)).join(' ')).toBe(transfers);
});

it('moves the named actions to the end', () => {
  const { pay, rename, hide, block } = ProductAction;
  // block isn't among the actions, so it isn't added.
  expect(setPositionActions([pay, rename, hide], [hide, block, pay])).toEqual([rename, hide, pay]);
});
