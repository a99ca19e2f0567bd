import { ImageService } from '../images/image-service';
import { AccountModel } from '../models/account-model';
import { CardModel } from '../models/card-model';
import { CreditModel } from '../models/credit-model';
import { ProductAction } from '../models/product-action';
import { ProductType } from '../models/product-type';
import { describeDepositRun, getDepositRun } from './deposit-run';
import { ProductPlatesGroup } from './product-plates-group';
import { ProductViewModel } from './product-view-model';

it.each([
  ['2026-03-20T12:00', 'Прошло 2 из 6 мес.'],
  ['2026-06-19T12:00', 'Осталось 25 дней'],
  ['2026-07-13T12:00', 'Осталось 1 день'],
  ['2026-07-14T12:00', ''],
  ['2026-08-01T12:00', ''],
])('tells on %s how far a deposit of half a year has come', (now, caption) =>
  expect(describeDepositRun(getDepositRun(new Date(2026, 0, 15), new Date(2026, 6, 15), new Date(now)))).toBe(
    caption,
  ),
);

it('makes a menu of those actions that the product offers and the catalogue knows', () => {
  const account = new AccountModel({ number: '407028' });
  account.AvaibleActions = [ProductAction.pay, ProductAction.stays, ProductAction.hide];
  const view = new ProductViewModel(account);
  expect(view.ProductActions.map(({ Title }) => Title)).toEqual(['Оплатить', 'Скрыть']);
  expect(view.getFilteredActions(['hide', 'block', 'pay']).map(({ Action }) => Action)).toEqual([
    'hide',
    'pay',
  ]);
  expect(view).toMatchObject({ Title: 'Счёт', NumberBySpacedBlocks: '4070 28 ' });
});

it('adds up the next payments of a group, and marks it when one is overdue', () => {
  const credit = (nextPaymentAmount: number, outstandingAmount: number) =>
    new CreditModel({
      currency: 'RUR',
      creditInformation: { openDate: '2026-01-15', nextPaymentAmount, outstandingAmount },
    });
  expect(new ProductPlatesGroup(ProductType.Credit, [credit(100, 0), credit(50.5, 1)])).toMatchObject({
    Title: 'Кредиты',
    SummNextCreditPayment: [{ Amount: 150.5 }],
    IsNotify: true,
  });
  expect(new ProductPlatesGroup(ProductType.Credit, [credit(100, 0)]).IsNotify).toBe(false);
});

it('marks a card with its own payment system', () =>
  expect(new ImageService().getSmallIcon(new CardModel({ cardTypeCaption: 'МИР' }))).toContain(
    'mir-pay-system',
  ));

it("lets no address of the bank's out of a style", () =>
  expect(new ProductViewModel(new CardModel({ cardTypeImage: "a');x:url('b" })).cardTypeImageUrl).toMatch(
    /^url\('[^']*'\)$/,
  ));
