import { BuiltInConfig, applySettings } from '@/core/settings';
import { BudgetPayeeDetails, ContragentType } from '@/documents';
import { ControlModel, Mask, SelectItem } from '@/ui/forms';
import { ContragentUlForm } from './contragent-ul-form';
import { CustomsRequisitesForm } from './customs-requisites-form';
import { TaxRequisitesForm } from './tax-requisites-form';
import { createContragentRequisitesForm } from './create-contragent-requisites-form';

const { FL, IP, UL, NALOG, TAMOZH } = ContragentType;

const items = (...codes: string[]) => codes.map((code) => new SelectItem(code, code));
const payeeOf = (fields: Partial<BudgetPayeeDetails>) => Object.assign(new BudgetPayeeDetails(), fields);

const isRight = (model: ControlModel, value: string) => {
  model.setValue(value);
  return model.Control.valid;
};

beforeEach(() => applySettings(BuiltInConfig));

it.each([
  [FL, 'Inn', ['', '771503826455', '12345'], ['771503826456', '000000000000']],
  [FL, 'Firstname', ['Иванов', "O'Neill"], ['', '-', 'И'.repeat(41)]],
  [IP, 'Inn', ['502487190323'], ['', '502487190324']],
  [UL, 'Inn', ['', '7709123453', '502487190323', '12345'], ['7709123454', '0012345678', '77091234531']],
  [UL, 'Kpp', ['', '0', '770901001'], ['001234567', '77090100']],
  [NALOG, 'Inn', ['7727406020'], ['', '7727406021', '502487190323', '0']],
  [NALOG, 'Kpp', ['770801001'], ['0', '']],
  [TAMOZH, 'Kpp', ['773001001', '0'], ['']],
  [NALOG, 'Okato', ['45381000', '45381000123', '0'], ['453810001', '00000000', '00000000123']],
  [NALOG, 'Kbk', ['18201061201010000510', '0'], ['1820106120101000051', '0'.repeat(20)]],
  [NALOG, 'TaxCodeDate', ['25.07.2026', '0'], ['25.13.2026', '1.7.2026', '']],
  [TAMOZH, 'Tax1', ['10000010', '0'], ['00000000', '1000001', '']],
])('a payee of kind %i has a right %s', (kind, name, right, wrong) => {
  const field = createContragentRequisitesForm(kind)!.ControlsMap[name];
  expect(right.filter((value) => !isRight(field, value))).toEqual([]);
  expect(wrong.filter((value) => isRight(field, value))).toEqual([]);
});

it.each([
  ['ОКТМО 04701000001, тел. 83912123456', '04701000001'],
  ['л/с 20316000010, ОКТМО 20701000001, тел. 84732123456', '20701000001'],
  ['л/с 04101234560, ОКТМО 45381000', '45381000'],
])('finds the ОКТМО in "%s"', (added, okato) => {
  const { VnMask } = new TaxRequisitesForm().okato;
  expect(Mask.of(VnMask)?.insert({ before: '', added, after: '' }).text).toBe(okato);
});

it.each(['7709123454', '77091234531'])('finds only one fault in the INN %s', (value) => {
  const { inn } = new ContragentUlForm();
  inn.setValue(value);
  expect(inn.Control.errors).toEqual({ innCheckSum: true });
});

it.each([FL, IP, UL, NALOG, TAMOZH])('gives the payee of kind %i back as it was filled', (kind) => {
  const form = createContragentRequisitesForm(kind)!;
  const payee =
    kind === FL || kind === IP
      ? { Firstname: 'Лебедев', Secondname: 'Николай', Lastname: 'Ильич', Fullname: 'Лебедев Николай Ильич' }
      : { Fullname: 'ООО "Ромашка"', Kpp: '770901001' };
  form.fromModel(payeeOf({ ...payee, Inn: '7709123453' }));
  expect(form.toModel()).toMatchObject({ ...payee, Inn: '7709123453' });
});

it('takes a name in one piece apart, and writes quotes as the bank does', () => {
  const trader = createContragentRequisitesForm(IP)!;
  trader.fromModel(payeeOf({ Fullname: 'ИП Мельник Ольга Викторовна' }));
  expect(trader.toModel()).toMatchObject({
    Firstname: 'Мельник',
    Secondname: 'Ольга',
    Lastname: 'Викторовна',
    Fullname: 'Мельник Ольга Викторовна',
  });
  const company = createContragentRequisitesForm(UL)!;
  company.fromModel(payeeOf({ Fullname: 'ООО \n«Лес»', Inn: '7709123453' }));
  expect(company.toModel()).toMatchObject({ Fullname: 'ООО "Лес"', Kpp: '0' });
});

it.each([FL, IP, UL, NALOG, TAMOZH])(
  'leaves nothing of the former payee of kind %i under a new name',
  (kind) => {
    const form = createContragentRequisitesForm(kind)!;
    const former = { Firstname: 'Лебедев', Secondname: 'Николай', Inn: '7709123453', Kpp: '770901001' };
    form.fromModel(payeeOf({ ...former, Fullname: 'ООО "Ромашка"', Kbk: '0', Okato: '0' }));
    form.fromModel(undefined, true, true);
    const { Fullname, ...rest } = form.toModel()!;
    expect(Object.values(rest).filter(Boolean)).toEqual([]);
    expect(Fullname).toBe(kind === FL || kind === IP ? '' : 'ООО "Ромашка"');
  },
);

it('counts a hidden name neither as missing nor as required', () => {
  const form = createContragentRequisitesForm(UL)!;
  form.ShowFullName = false;
  expect([form.checkValid(), form.ControlCounter?.All]).toEqual([true, 0]);
  form.ShowFullName = true;
  expect([form.checkValid(), form.ControlCounter?.All]).toEqual([false, 1]);
});

describe('a payment to the budget', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  const create = <Form extends TaxRequisitesForm | CustomsRequisitesForm>(form: Form): Form => {
    form.onChagePayGround.next(items('0', 'ТП', 'ЗД', 'ТР', 'АП'));
    form.onChageTaxPeriod.next(items('0', 'МС', 'КВ', '15'));
    form.onChageStats.next(items('01'));
    return form;
  };
  const choose = (form: TaxRequisitesForm | CustomsRequisitesForm, ground: string) => {
    form.ground.setValue(ground);
    vi.advanceTimersByTime(10);
  };
  const periods = (form: TaxRequisitesForm) => form.period.ListItems.map(({ Value }) => Value);

  it('lets its ground decide what the document and the period may be', () => {
    const form = create(new TaxRequisitesForm());
    choose(form, 'ТП');
    expect(form.documentNumber.getValue()).toBe('0');
    expect(['12', '0'].map((number) => isRight(form.documentNumber, number))).toEqual([false, true]);

    choose(form, 'АП');
    expect([periods(form), form.period.getValue()]).toEqual([['0'], '0']);
    expect(['0', '25.07.2026'].map((date) => isRight(form.documentDate, date))).toEqual([false, true]);

    choose(form, 'ТР');
    expect(['МС', '15'].map((period) => isRight(form.period, period))).toEqual([false, true]);

    choose(form, 'ТП');
    expect(isRight(form.documentDate, '0')).toBe(true);
    choose(form, 'ЗД');
    expect([periods(form).length, isRight(form.documentNumber, '12'), isRight(form.period, 'МС')]).toEqual([
      4,
      true,
      true,
    ]);
  });

  it.each([
    ['МС', '12', '13'],
    ['КВ', '04', '05'],
    ['15', '12', '00'],
  ])('for the period %s takes %s and not %s', (period, right, wrong) => {
    const form = create(new TaxRequisitesForm());
    form.period.setValue(period);
    expect([right, wrong].map((month) => isRight(form.month, month))).toEqual([true, false]);
  });

  it('asks for month and year only when it is for a period', () => {
    const form = create(new TaxRequisitesForm());
    form.fromModel(payeeOf({ Tax1: 'КВ', Tax2: '02', Tax3: '2026' }));
    form.period.setValue('0');
    expect(form.toModel()).toMatchObject({ Tax1: '0', Tax2: '', Tax3: '' });
    expect([form.month.Readonly, form.month.Control.valid]).toEqual([true, true]);
    form.period.setValue('МС');
    expect([form.month.Readonly, form.month.Control.valid]).toEqual([false, false]);
    form.fromModel(payeeOf({ Tax1: '0', Tax2: '0', Tax3: '0' }));
    expect([form.month.Control.valid, form.year.Control.valid]).toEqual([true, true]);
  });

  it('keeps a payee that came before the lists, and one whose period the former ground forbade', () => {
    const late = new TaxRequisitesForm();
    late.fromModel(payeeOf({ Stat: '01', Ground: 'ТР', Tax1: '15', Tax2: '07', Tax3: '2026' }));
    create(late);
    expect(late.toModel()).toMatchObject({ Stat: '01', Ground: 'ТР', Tax1: '15', Tax2: '07' });

    const form = create(new TaxRequisitesForm());
    choose(form, 'АП');
    form.fromModel(payeeOf({ Ground: 'ЗД', Tax1: 'КВ', Tax2: '02', Tax3: '2026' }));
    vi.advanceTimersByTime(10);
    expect(form.toModel()).toMatchObject({ Tax1: 'КВ', Tax2: '02', Tax3: '2026' });
  });

  it('finds a KBK by its beginning, and offers all the next time', () => {
    const { kbk, onChageKbkItems } = new TaxRequisitesForm();
    onChageKbkItems.next(items('18201061201010000510', '18811601123010001140', '79710212000061000160'));
    kbk.onChageQuery.next('18');
    expect(kbk.ShownItems).toHaveLength(2);
    kbk.itemsUpdated.next('');
    expect(kbk.ShownItems).toHaveLength(3);
  });

  it('needs a real KBK and OKTMO for an account of the tax authority', () => {
    const form = create(new CustomsRequisitesForm());
    const zeros = () => [isRight(form.kbk, '0'), isRight(form.okato, '0')];
    form.changesCorrAccNumber('40101810045250010041');
    expect(zeros()).toEqual([false, false]);
    form.changesCorrAccNumber('');
    expect(zeros()).toEqual([false, false]);
    form.changesCorrAccNumber('03100643000000018500');
    expect(zeros()).toEqual([true, true]);
  });
});
