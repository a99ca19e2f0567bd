/*
 * Runs handleProductAction with one product and one action per row and compares what it caused.
 * Stubs stand in for the navigation, the dialogs and the product service, and they write into one
 * array, so a row passes when the expected text is the sole entry: a path, the message of a dialog
 * or the new visibility. Paths are checked whole, which covers both the product's first page and
 * the part that the action adds.
 */
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular';
import { ModalService } from '@/ui/dialogs';
import { AccountModel } from '../models/account-model';
import { CardModel } from '../models/card-model';
import { CreditLineModel } from '../models/credit-line-model';
import { CreditModel } from '../models/credit-model';
import type { ProductActionCode } from '../models/product-action';
import type { ProductBaseModel } from '../models/product-base-model';
import { ProductDepositModel } from '../models/product-deposit-model';
import { ProductService } from '../product-service';
import { ProductActionService } from './product-action-service';

const account = new AccountModel({ id: '1' });
/**
 * A card's path starts with its account. The row "without an account" leaves AccountId as the
 * model sets it, and expects that no page opens.
 */
const card = Object.assign(new CardModel({ id: '3' }), { AccountId: '1' });
const credit = new CreditModel({ id: '7' });
const deposit = new ProductDepositModel({ id: '4' });

/**
 * The plain account has no cards or overdrafts, so the same actions that open a page here have no
 * effect there.
 */
const richAccount = Object.assign(new AccountModel({ id: '2' }), { Cards: [card], Overdrafts: [credit] });

// A row without a third value expects no effect at all. The fourth value is the tapped overdraft,
// which wins over the account's first: 8 is opened although the account holds 7.
it.each<[ProductBaseModel, ProductActionCode, string?, ProductBaseModel?]>([
  [account, 'select', '/cabinet/account/1'],
  [account, 'product_info', '/cabinet/account/1'],
  [richAccount, 'direct_to_overdraft', '/cabinet/account/2/overdraft/7'],
  [richAccount, 'direct_to_overdraft', '/cabinet/account/2/overdraft/8', new CreditModel({ id: '8' })],
  [account, 'direct_to_overdraft'],
  [richAccount, 'directToAccCards', '/cabinet/account/2/cards'],
  [account, 'directToAccCards'],
  [card, 'select', '/cabinet/account/1/card/3'],
  [card, 'unblock_card', '/cabinet/account/1/card/3/claims/unblock_card'],
  [card, 'set_limits_card', '/cabinet/account/1/card/3/limits'],
  [account, 'block_card'],
  [new CardModel({ id: 'without an account' }), 'select'],
  [credit, 'credit_schedule', '/cabinet/credit/7/schedule'],
  [deposit, 'product_info', '/cabinet/deposit/4/about'],
  [new CreditLineModel({ id: '6' }), 'select', '/cabinet/credit/details-line/6'],
  [deposit, 'withdraw', 'Раздел в разработке'],
  [new CardModel({ status: 'block' }), 'unblock', 'Карта не может быть разблокирована.'],
  [new CardModel({ status: 'inactive' }), 'unblock'],
  [account, 'hide', 'shown: false'],
  [account, 'pay'],
])('carries out an action: %#', (product, action, effect = undefined, overdraft = undefined) => {
  const effects: string[] = [];
  const note = (text: string) => effects.push(text);
  TestBed.configureTestingModule({
    providers: [
      { provide: NavController, useValue: { navigateForward: note } },
      { provide: ModalService, useValue: { showInfo: note } },
      {
        provide: ProductService,
        useValue: { toggleVisibility: (_: unknown, show: boolean) => note(`shown: ${show}`) },
      },
    ],
  });
  TestBed.inject(ProductActionService).handleProductAction(product, action, overdraft);
  // Comparing the whole array also fails a row that causes a second effect.
  expect(effects).toEqual(effect ? [effect] : []);
});
