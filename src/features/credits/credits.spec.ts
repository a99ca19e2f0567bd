import { addDays, startOfDay } from 'date-fns';
import { AmountValue, DateUtils } from '@/core/utilities';
import { CreditLineModel, CreditModel, CreditScheduleModel } from '@/products';
import { CreditProductModel } from '@/products/credits';
import { EarlyRepaymentClaimModel } from './early-repayment/early-repayment-claim-model';
import { EarlyRepaymentFormModel } from './early-repayment/early-repayment-form-model';
import { describeRepaid } from './early-repayment/repaid-credit';
import { CreditScheduleSummary } from './kit/credit-schedule-summary';
import { CreditOutstandingModel, isCreateCreditTransheClaim } from './line/credit-line-rules';
import { CreditTrancheClaimModel } from './tranche/credit-tranche-claim-model';
import { incrementDocNumber } from './tranche/credit-tranche-form-manager';

const inDays = (days: number) => DateUtils.toIsoDate(addDays(new Date(), days));

describe('a credit line', () => {
  it.each([
    [{ creditLineType: 'Невозобновляемая', freeLimit: '1' }, true],
    [{ creditLineType: 'Невозобновляемая', freeLimit: '0' }, false],
    [{ creditLineType: 'Невозобновляемая', unusedLimit: '1' }, false],
    [{ creditLineType: 'Возобновляемая', lastUsedDate: inDays(2) }, true],
    [{ creditLineType: 'Возобновляемая', lastUsedDate: inDays(-1), freeLimit: '1' }, false],
    [{ freeLimit: '1' }, false],
  ])('%j gives a tranche: %s', (line, expected) => {
    expect(isCreateCreditTransheClaim(new CreditLineModel(line))).toBe(expected);
  });

  it('adds up what is overdue', () => {
    const line = new CreditLineModel({ outstandingCredit: '10.1', outstandingPercent: 0.2, fine: 5 });
    expect(new CreditOutstandingModel(line)).toMatchObject({ ClearAmount: 10.3, Amount: 15.3, IsDebt: true });
  });

  it('numbers a claim after the highest number that can be read', () => {
    expect(incrementDocNumber([])).toBe(1);
    expect(incrementDocNumber([{ DocNumber: '7' }, { DocNumber: 'б/н' }, { DocNumber: '12' }, {}])).toBe(13);
  });

  it('is repaid from its own account, at noon of the picked day', () => {
    const line = new CreditLineModel({ contractNumber: 'КЛ-1', paymentAccNumber: '407' });
    const form = new EarlyRepaymentFormModel(describeRepaid(line), '1', []);
    const day = startOfDay(addDays(new Date(), 3));
    form.paymentDate.setValue(day);
    expect(form.credit.account).toBe('407');
    expect(form.toModel()?.toDto()).toMatchObject({
      contractNum: 'КЛ-1',
      payDate: new Date(day.setHours(12)).toISOString(),
    });
  });
});

describe('a credit', () => {
  it.each([
    [10, 100, [true, false, false]],
    [10, 99, [false, true, false]],
    [3, 99, [false, false, true]],
    [0, 99, [false, false, true]],
  ])('due in %i days with %i on its account', (days, money, expected) => {
    const due = inDays(days);
    const credit = new CreditModel({
      creditInformation: {
        openDate: '2020-01-01',
        nextPaymentAmount: 100,
        nextPayDate: due,
        nextPaymentTerm: due,
      },
    });
    credit.setAvailableMoneys(new AmountValue(money, 'RUR'));
    const view = new CreditProductModel(credit);
    expect([view.CreditNotifyCondition1, view.CreditNotifyCondition2, view.CreditNotifyCondition3]).toEqual(
      expected,
    );
    expect(view.LeftAmountWidth).toBe('0.00%');
  });

  it.each([
    ['its schedule', 85_000, '10 января 2031'],
    ['the list of credits as long as the schedule tells no sum', undefined, '26 декабря 2030'],
  ])('takes sum and day of the next payment from %s', (_, amount, day) => {
    const credit = new CreditModel({
      creditInformation: { openDate: '2020-01-01', nextPaymentAmount: 9000, nextPayDate: '2030-12-26' },
    });
    Object.assign(credit, { NextPaymentAmount: amount, NextPaymentFormattedDate: '10 января 2031' });
    const { NextPaymentAmount, NextPaymentFormattedDate } = new CreditProductModel(credit);
    expect([NextPaymentAmount, NextPaymentFormattedDate]).toEqual([amount ?? 9000, day]);
  });

  it.each([undefined, inDays(69)])('keeps the payments due after the end of its contract, %s', (end) => {
    const schedule = new CreditScheduleModel({
      credContrEndDate: end,
      planPays: [10, 40, 70].map((days) => ({ payDate: inDays(days) })),
    });
    const summary = new CreditScheduleSummary(schedule);
    expect(schedule.getPays()).toHaveLength(3);
    expect(summary.CounterPlanPaysText()).toBe('3 платежа');
    expect(summary.DiagramPrincipal).toBe('0%');
  });
});

describe('a filed early repayment', () => {
  it.each([
    ['40702840600000002003', 'USD'],
    ['', 'RUB'],
  ])('from the account "%s" is in %s', (accNumber, currency) => {
    const claim = new EarlyRepaymentClaimModel();
    claim.fromDto({ accNumber, payAmount: '150.5' });
    expect(claim.createSummary().amount).toEqual(new AmountValue(-150.5, currency));
  });
});

describe('a filed claim for a tranche', () => {
  it('stands in lists as rubles that are asked for, not as an expense', () => {
    const claim = new CreditTrancheClaimModel();
    claim.fromDto({ amount: '240000.5' });
    expect(claim.createSummary()).toMatchObject({
      amount: new AmountValue(240_000.5, 'RUR'),
      isRequested: true,
    });
  });
});
