/*
 * Covers the issue of a card: the shares and marks of the program slides, the requests that the
 * order form emits, and the button of the limit step. The form tests share one program and collect
 * what `Submitted` emits, so they can also tell when a submit sent nothing.
 */
import { TestBed } from '@angular/core/testing';
import { AccountModel } from '@/products';
import { SelectItem } from '@/ui/forms';
import { CardLimitComponent } from './card-limit';
import { CardProduct } from './card-product';
import { CardProgramItem } from './card-program-item';
import { OpenCardFormModel, OpenCardRequest } from './open-card-form-model';

/**
 * The fees come as text and are added up as numbers in the test of haste: 1000 for opening and 500
 * for urgency make 1500.
 */
const program = new CardProduct({ id: 71, openAmount: '1000.00', urgentAmount: '500' });

function filledForm(isAdditional = false) {
  const form = new OpenCardFormModel(program, [new AccountModel({ id: '2', number: '407' })], isAdditional);
  const sent: OpenCardRequest[] = [];
  // Subscribed before anything is submitted, so that no request is missed.
  form.Submitted.subscribe((request) => sent.push(request));
  form.secretWord.setValue('сирень');
  form.agreeRules.setValue(true);
  return { form, sent };
}

// In the first case the highest fee is 1000, so 500 has a share of 50. In the second it is 0, and
// the shares must be 0 and not the NaN of 0 / 0.
it.each([
  [
    ['1000', '500'],
    [100, 50],
  ],
  [
    ['0', undefined],
    [0, 0],
  ],
])('the opening fees %j have the shares %j', (fees, shares) => {
  // The leading {} has no id and must be left out, which is why two shares are expected and not
  // three.
  const products = CardProduct.prepareData([{}, ...fees.map((openAmount) => ({ id: 1, openAmount }))]);
  expect(CardProgramItem.prepareData(products).map((item) => item.PercentOpenAmount)).toEqual(shares);
});

it.each([
  ['Visa Gold', /visa/],
  ['MasterCard World', /mastercard/],
  ['МИР', /mir/],
  ['Другая', /^$/],
])('the slide of a card "%s" bears its own mark', (cardTypeCaption, mark) => {
  expect(new CardProgramItem(new CardProduct({ cardTypeCaption })).Mark).toMatch(mark);
});

it('asks for a plastic card only with a branch, and charges for haste', () => {
  const { form, sent } = filledForm();
  // Has no branch yet and must emit nothing: `sent` holds a single request at the end, the one
  // from the second submit.
  form.submit();
  form.BankItems = [new SelectItem('001', 'Головной офис')];
  form.branch.setValue(form.branch.take(form.BankItems[0]));
  form.urgent.setValue(true);
  form.submit();
  expect(form.TotalCommission).toBe(1500);
  expect(sent).toEqual([
    {
      progCardId: '71',
      urgent: true,
      secretWord: 'сирень',
      agreeRules: true,
      giveBranchCode: '001',
      accId: '2',
      maincardAccNumber: '407',
      accNumber: '407',
    },
  ]);
});

it('asks for an additional virtual card without a branch and without haste', () => {
  const { form, sent } = filledForm(true);
  form.changeType(true);
  // Typed the Russian way, with a space and a comma, and expected in the request as the number
  // 1500.5.
  form.limitAmount.setValue('1 500,50');
  form.submit();
  expect(sent).toEqual([
    {
      progCardId: '71',
      secretWord: 'сирень',
      agreeRules: 1,
      giveBranchCode: null,
      accId: '2',
      corrAccId: '2',
      limitAmount: 1500.5,
      limitCode: 9921,
      cardSign: 'Merrowby',
    },
  ]);
});

// A limit of 0 is acceptable and lets the step finish, while a thousand million is refused, so the
// click on the disabled button does nothing.
it.each([
  [0, 1],
  [1_000_000_000, 0],
])('with the limit %d its step is done %d times', async (limit, times) => {
  const { form } = filledForm();
  form.limitAmount.setValue(limit);
  const fixture = TestBed.createComponent(CardLimitComponent);
  const done = vi.fn();
  fixture.componentRef.setInput('model', form);
  fixture.componentInstance.toNextStep.subscribe(done);
  await fixture.whenStable();
  (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>('vn-ui-button button')!.click();
  expect(done).toHaveBeenCalledTimes(times);
});
