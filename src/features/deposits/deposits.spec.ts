import { TestBed } from '@angular/core/testing';
import { of, throwError } from 'rxjs';
import { ErrorModel, requestService } from '@/core/http';
import { DateUtils } from '@/core/utilities';
import {
  AbstractConfirmationManager,
  DocumentService,
  HistoryBaseService,
  SignDocumentService,
  TrancheDateResult,
} from '@/documents';
import { AccountModel, ProductDepositModel } from '@/products';
import { DepositProgressBarModel } from '@/products/lists';
import { DepositProgram } from './catalogue/deposit-program';
import { DepositProgramGroup } from './catalogue/deposit-program-group';
import { DepositProgramListModel } from './catalogue/deposit-program-list-model';
import { DepositInfoTable } from './held/deposit-info-table';
import { DepositCalculatorListModel } from './kit/deposit-calculator-list-model';
import { DepositManagerService } from './opening/deposit-manager-service';
import { OpenDepositFormModel } from './opening/open-deposit-form-model';

function program(id: number, more: object = {}): DepositProgram {
  return new DepositProgram({
    id,
    code: 'A',
    currCode: '810',
    validDayFrom: '91',
    validDayTo: '180',
    minAmount: '1000',
    percentValue: '10',
    percentPaymentTypes: { percentPaymentType: '2', percentPaymentTypeCaption: 'в конце срока' },
    ...more,
  });
}

it.each([
  [false, 180, 4931.51],
  [true, 180, 5033.96],
  [true, 45, 1235.41],
])('100 000 at 10 percent, compounded: %s, earn in %i days %d', (percentOnDeposit, days, income) => {
  expect(program(1, { percentOnDeposit }).calculateIncome(days, 100_000)).toBeCloseTo(income, 2);
});

describe('the list of programs', () => {
  const programs = [
    program(1, { percentValue: '7.5' }),
    program(2, { percentValue: '8', maxAmount: '100000' }),
    program(3, { percentValue: '9', validDayFrom: '120' }),
    program(4, { code: 'B', percentValue: '6', move: 'true' }),
    program(5, { currCode: '840', validDayFrom: '31', validDayTo: '90' }),
  ];
  const shown = (list: DepositProgramListModel) => list.ItemsActive().map(({ ActiveItem }) => ActiveItem.Id);

  it.each<[string, unknown, number[]]>([
    ['Term', '180', [4, 2]],
    ['Term', '90', []],
    ['Amount', 100_001, [4, 1]],
    ['IsAllowMove', true, [4]],
    ['Currency', 'USD', [5]],
  ])('offers for %s = %s the variants %j, also after a reload', (field, value, ids) => {
    const list = new DepositProgramListModel().initialize(programs);
    list.Filter.setFormValue(field, value);
    list.filter();
    expect(shown(list)).toEqual(ids);
    expect(shown(list.initialize(programs))).toEqual(ids);
    list.Filter.reset();
    list.filter();
    expect(shown(list)).toEqual([4, 2]);
  });

  it('shows no income for an offer that has ceased to suit', () => {
    const list = new DepositProgramListModel().initialize(programs);
    list.Filter.term.setValue('30');
    list.filter();
    expect(list.ItemsNotActive().map(({ Income }) => Income)).toEqual([0, 0]);
  });

  it('turns the order round', () => {
    const list = new DepositProgramListModel().initialize(programs);
    list.SortingModel.sortBy('byIncome');
    list.SortingModel.toggleDirection();
    expect(shown(list)).toEqual([2, 4]);
  });
});

describe('the application', () => {
  const programs = [
    program(1),
    program(2, { percentValue: '11' }),
    program(4, { validDayFrom: '181', validDayTo: '367', percentPaymentTypes: { percentPaymentType: 0 } }),
    program(3, { percentValue: '12', validDayFrom: '181', validDayTo: '367', move: 'true' }),
  ];
  const accounts = [
    new AccountModel({ id: '7', contractComplex: 'true', contractNumber: 'К-1', contractDate: '2021-04-12' }),
    new AccountModel({ id: '8' }),
  ];
  const formFor = (Term: number) =>
    new OpenDepositFormModel({
      program: programs[1],
      group: new DepositProgramGroup(programs),
      selectedParams: { Amount: 36_500, Term, PercentType: programs[1].PercentPaymentTypes[0] },
      banks: [],
      srcProducts: accounts,
      repaymentProducts: accounts,
      percentProducts: accounts,
    });

  it.each([
    [100, 102, '2', 11, 'Нет'],
    [180, 182, '3', 12, 'Да'],
    [180, 400, '2', 11, 'Нет'],
  ])(
    'moved from %i to %i days goes out under program %s, and shows its income',
    (asked, days, id, rate, topUp) => {
      const [form, end] = [formFor(asked), DateUtils.addDays(new Date(), days)];
      form.correctReturnDate(end);
      expect(form.toModel()?.toDto()).toMatchObject({
        progContrId: id,
        progValidDay: `${days}`,
        endDate: DateUtils.toIsoDate(end),
      });
      expect(form.Income()).toBeCloseTo(days * rate);
      expect(form.Terms()[0].text).toBe(topUp);
    },
  );

  it.each([100, 0, -3])('keeps its term of 100 days when the bank names the day in %i', (days) => {
    const form = formFor(100);
    form.correctReturnDate(DateUtils.addDays(new Date(), days));
    expect([form.Term(), form.ShowNotification()]).toEqual([100, false]);
  });

  it('ends on a day that the bank gives, also when its first check fails', async () => {
    const end = DateUtils.addDays(new Date(), 102);
    const verdict = new TrancheDateResult({ correct: 'false', correctDates: DateUtils.toIsoDate(end) });
    const answers = [throwError(() => new ErrorModel()), of(verdict)];
    const bank = { checkTrancheDate: () => answers.shift() };
    const idle = [AbstractConfirmationManager, HistoryBaseService, SignDocumentService, requestService];
    TestBed.configureTestingModule({
      providers: [
        { provide: DocumentService, useValue: bank },
        ...idle.map((provide) => ({ provide, useValue: {} })),
      ],
    });
    const [manager, form] = [TestBed.inject(DepositManagerService), formFor(100)];
    expect([await manager.checkReturnDate(form), form.Term()]).toEqual([false, 100]);
    expect([await manager.checkReturnDate(form), form.Term()]).toEqual([true, 102]);
  });

  it('ends on the day that shows, also when it waited overnight', () => {
    vi.useFakeTimers({ now: new Date(2026, 11, 26, 18) });
    const form = formFor(100);
    expect(DateUtils.toIsoDate(form.DepositReturnDate())).toBe('2027-04-05');
    vi.setSystemTime(new Date(2026, 11, 27, 9));
    form.checkValid();
    const shown = DateUtils.toIsoDate(form.DepositReturnDate());
    expect([shown, form.toModel()?.toDto()['endDate']]).toEqual(['2027-04-06', '2027-04-06']);

    // What is signed already keeps its day.
    form.closeSigned();
    vi.setSystemTime(new Date(2026, 11, 28, 9));
    form.checkValid();
    expect(DateUtils.toIsoDate(form.DepositReturnDate())).toBe('2027-04-06');
    vi.useRealTimers();
  });

  it('neither checks nor sends the fields of the payout that isn’t chosen', () => {
    const form = formFor(100);
    [form.account, form.end.account, form.percent.account].forEach((field) => field.setValue('7'));
    form.end.otherBank.setValue(true);
    form.end.number.setValue('40702');
    expect(form.checkValid()).toBe(false);
    expect(form.toModel()?.toDto()).toMatchObject({
      endAccOtherBank: true,
      endAccId: '',
      endAccNumber: '40702',
    });

    form.end.otherBank.setValue(false);
    form.end.account.setValue('8');
    expect(form.checkValid()).toBe(true);
    const body = form.toModel()?.toDto();
    expect(body).toMatchObject({ endAccOtherBank: false, endAccId: '8', accContractDate: '2021-04-12' });
    expect(body).not.toHaveProperty('endAccNumber');
    // The bank may have it from a save before.
    form.Id = '9';
    expect(form.toModel()?.toDto()).toMatchObject({ endAccNumber: '', accContractDate: '2021-04-12' });

    form.account.setValue('8');
    expect(form.ControlsInvalid).toEqual([form.contractNumber]);
  });
});

describe('a held deposit', () => {
  it('tells a flag that the bank left out from a "no", and several rates in words', () => {
    const model = new DepositInfoTable(
      new ProductDepositModel({ depositIsRemove: 'false', interestRate: '5% и 7%' }),
    );
    expect(model.DepositInfoTable[2].items.map(({ text }) => text)).toEqual(['Нет информации', 'Нет']);
    expect(model.InfoTable.map(({ value }) => value)).toEqual(['5% и 7%']);
  });

  it.each([
    ['2026-01-01', '2026-01-21', 50],
    ['2025-01-01', '2025-02-01', 100],
    ['2026-01-01', '2026-01-01', 0],
    ['2026-01-01', undefined, 0],
  ])('from %s to %s has run %i percent', (beginDate, endDate, share) => {
    const deposit = new ProductDepositModel({ beginDate, endDate });
    expect(new DepositProgressBarModel(deposit, new Date(2026, 0, 11)).ProcDays).toBe(share);
  });
});

it('reckons by months to the kopeck, at the upper limit too, and lifts what suits', () => {
  const flexible = { move: 'true', remove: 'true' };
  const calculator = new DepositCalculatorListModel([
    program(1, { ...flexible, validDay: '90', maxAmount: '50000' }),
    program(2, { ...flexible, validDay: '90', maxAmount: '120000', percentValue: '5.8' }),
  ]);
  calculator.Filter.amount.setValue(120_000);
  expect(calculator.Items().map((tile) => [tile.Program.Id, tile.Enabled, tile.CalculatedIncome])).toEqual([
    [2, true, 1740],
    [1, false, 25],
  ]);
  expect(calculator.StateAnimate()).toEqual(['b', 'n']);
});
