/*
 * Checks the menus from `availableActions`, the exchange of hide and show, and what
 * `ProductActionService` does with a chosen action. The menus need only product models built from
 * plain data. The service comes from `TestBed` with navigation, dialogs and `ProductService`
 * replaced by mocks, so the tests see which of them it calls and with what.
 */
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular';
import { BuiltInConfig, applySettings } from '@/core/settings';
import { ModalService } from '@/ui/dialogs';
import { AccountModel } from '../models/account-model';
import { CardModel } from '../models/card-model';
import { CreditLineModel } from '../models/credit-line-model';
import { CreditModel } from '../models/credit-model';
import { ProductAction } from '../models/product-action';
import type { ProductBaseModel } from '../models/product-base-model';
import { ProductDepositModel } from '../models/product-deposit-model';
import { ProductService } from '../product-service';
import { availableActions, replaceVisibilityAction } from './available-actions';
import { ProductActionService } from './product-action-service';

// Stands outside the group below, so the settings are applied before each test of the file.
beforeEach(() => applySettings(BuiltInConfig));

/**
 * The id 7 comes back in the expected pages, as in 'credit/7/schedule' and 'deposit/7/about'.
 */
const active = { id: '7', status: 'new', balance: 500 };
/**
 * The opening date is what separates a credit with payLoan from one that is merely active.
 */
const credit = new CreditModel({ ...active, creditInformation: { openDate: '2026-01-01' } });
/**
 * Deposits can be refilled unless `more` says otherwise, since it is spread last.
 */
const depositOf = (more: object) => new ProductDepositModel({ ...active, depositIsMove: 'true', ...more });

// The first string only names the case. In the deposit with money to spare, '0,4' of 1000 is 400,
// less than the balance of 500, so withdraw is expected. The card account has no status, hence no
// transfers.
it.each<[string, ProductBaseModel, string]>([
  ['an account', new AccountModel(active), 'refill pay rename hide product_info'],
  ['an empty account', new AccountModel({ ...active, balance: 0 }), 'refill rename hide product_info'],
  ['a card account', new AccountModel({ type: '7' }), 'rename hide product_info create_card'],
  ['a card', new CardModel(active), 'refill pay rename hide block product_info limit_card notification'],
  ['a blocked card', new CardModel({ status: 'inactive' }), 'unblock hide'],
  ['a card blocked for a while', new CardModel({ status: 'tmpblock' }), 'unlock hide'],
  ['a credit', credit, 'payLoan rename hide product_info'],
  ['a deposit', depositOf({}), 'refill rename hide close_contr product_info graph'],
  [
    'a deposit with money to spare',
    depositOf({ depositIsRemove: 'true', originalAmount: 1000, limitFactor: '0,4' }),
    'refill withdraw rename hide close_contr product_info graph',
  ],
  ['a credit line', new CreditLineModel({}), ''],
])('offers for %s what can be done with it', (_, product, actions) =>
  expect(availableActions(product).join(' ')).toBe(actions),
);

it('puts "show" where "hide" stood, or last', () => {
  const { pay, hide, show, rename } = ProductAction;
  // The flag tells whether the product is shown now, so false puts "show" on offer.
  expect(replaceVisibilityAction([pay, hide, rename], false)).toEqual([pay, show, rename]);
  expect(replaceVisibilityAction([pay], true)).toEqual([pay, hide]);
});

describe('a chosen action', () => {
  // The mocks are made once for the whole group, so the checks ask for the last call or for a
  // matching one, not for a number of calls.
  const navigateForward = vi.fn();
  const showInfo = vi.fn();
  const toggleVisibility = vi.fn();
  const account = new AccountModel({ id: '1' });
  // The page of a card lies below its account, 'account/1/card/3', so the card needs an
  // `AccountId`.
  const card = Object.assign(new CardModel({ id: '3' }), { AccountId: '1' });
  let service: ProductActionService;

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [
        { provide: NavController, useValue: { navigateForward } },
        { provide: ModalService, useValue: { showInfo } },
        { provide: ProductService, useValue: { toggleVisibility } },
      ],
    });
    // Has to follow the configuration, because `TestBed` accepts no more providers once something
    // has been injected.
    service = TestBed.inject(ProductActionService);
  });

  it.each<[ProductBaseModel, ProductAction, string]>([
    [account, ProductAction.select, 'account/1'],
    [account, ProductAction.product_info, 'account/1'],
    [account, ProductAction.direct_to_overdraft, 'account/1/overdraft/7'],
    [card, ProductAction.select, 'account/1/card/3'],
    [credit, ProductAction.credit_schedule, 'credit/7/schedule'],
    [depositOf({}), ProductAction.product_info, 'deposit/7/about'],
    [new CreditLineModel({ id: '6' }), ProductAction.select, 'credit/details-line/6'],
  ])('opens the page where it is done: %#', (product, action, page) => {
    // The third argument supplies the 7 in 'account/1/overdraft/7'; the account itself has the id
    // 1. The other cases get it too.
    service.handleProductAction(product, action, credit);
    expect(navigateForward).toHaveBeenLastCalledWith(`/cabinet/${page}`);
  });

  it('is explained when the bank does it itself', () => {
    // With the status 'block' the choice is expected to end in an explanation to the user.
    service.handleProductAction(new CardModel({ status: 'block' }), ProductAction.unblock);
    expect(showInfo).toHaveBeenCalledWith('Карта не может быть разблокирована.');
    service.handleProductAction(account, ProductAction.show);
    // The second argument is the visibility wanted: true for show.
    expect(toggleVisibility).toHaveBeenCalledWith(account, true);
  });
});
