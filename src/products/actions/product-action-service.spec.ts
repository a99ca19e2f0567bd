import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular';
import { AccountModel } from '../models/account-model';
import { CardModel } from '../models/card-model';
import { CreditLineModel } from '../models/credit-line-model';
import { CreditModel } from '../models/credit-model';
import { ProductAction } from '../models/product-action';
import type { ProductBaseModel } from '../models/product-base-model';
import { ProductDepositModel } from '../models/product-deposit-model';
import { ProductActionService } from './product-action-service';

const account = new AccountModel({ id: '1' });
const card = Object.assign(new CardModel({ id: '3' }), { AccountId: '1' });
const credit = new CreditModel({ id: '7' });
const deposit = new ProductDepositModel({ id: '4' });

it.each<[ProductBaseModel, ProductAction, string]>([
  [account, ProductAction.select, 'account/1'],
  [account, ProductAction.product_info, 'account/1'],
  [account, ProductAction.direct_to_overdraft, 'account/1/overdraft/7'],
  [card, ProductAction.select, 'account/1/card/3'],
  [credit, ProductAction.credit_schedule, 'credit/7/schedule'],
  [deposit, ProductAction.product_info, 'deposit/4/about'],
  [new CreditLineModel({ id: '6' }), ProductAction.select, 'credit/details-line/6'],
])('opens the right page: %#', (product, action, page) => {
  const navigateForward = vi.fn();
  TestBed.configureTestingModule({ providers: [{ provide: NavController, useValue: { navigateForward } }] });
  TestBed.inject(ProductActionService).handleProductAction(product, action, credit);
  expect(navigateForward).toHaveBeenCalledWith(`/cabinet/${page}`);
});
