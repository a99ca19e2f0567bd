import { CurrencyControlSettings, maskContractNumber } from '@/payments/contracts';
import { AccountModel } from '@/products';
import { AutocompleteControlModel, PhoneControlModel, SelectItem } from '@/ui/forms';
import { DictionaryItem } from '@/user';
import { GroundCodes } from '../deregistration/ground-codes';
import { ApplicationForm, filesField } from '../forms/application-form';
import { lockIf, requireIf, showIf } from '../forms/field-values';
import {
  ButtonRowField,
  CommissionAccountField,
  CurrencyField,
  amountField,
  boxField,
  contractNumberField,
  dateField,
  radioField,
  required,
  selectField,
  textField,
  toItems,
} from '../forms/fields';
import { FormLines } from '../forms/form-lines';
import { EntitledPersonModel } from '../service/entitled-person-model';
import {
  ContractDetailsModel,
  ContractRegistrationApplicationModel,
  CreditAgreementDetailsModel,
  LoanPaymentTerms,
  NonResidentModel,
} from './contract-registration-model';
import { NonResidentLineForm, PaymentReturnLineForm } from './registration-lines';

export interface RegistrationSetup {
  readonly accounts: readonly AccountModel[];
  readonly persons: readonly EntitledPersonModel[];
  readonly countries: readonly DictionaryItem[];
  readonly currencies: readonly DictionaryItem[];
}

const exportTexts = {
  ordinary: {
    box: 'Экспортный контракт не предоставлен и будет предоставлен не позднее 15 дней после постановки на учет',
    kinds: [
      ['1', '1 - Экспорт товаров'],
      ['2', '3 - Экспорт услуг'],
      ['3', '9 - Экспорт услуг'],
    ],
  },
  custom: {
    box: 'Без предоставления документов',
    kinds: [
      ['1', 'Экспорт товаров'],
      ['2', 'Экспорт услуг'],
    ],
  },
} as const;

/** The registration of a contract or a credit agreement. Between "new" and "from another bank" nothing typed is lost. */
export class ContractRegistrationFormModel extends ApplicationForm<ContractRegistrationApplicationModel> {
  /** The bank's shorter application: it asks nothing about the previous bank, but always for a responsible person. */
  readonly CustomMode = CurrencyControlSettings.Instance.CurrencyControlOptions.CustomModeForCreate;
  readonly OnUrgent = CurrencyControlSettings.Instance.CurrencyControlOptions.OnUrgentForCreate;

  readonly origin = new ButtonRowField('Origin', [
    ['new', 'Новый'],
    ['other', 'Из другого банка'],
  ]);
  readonly urgent = boxField('IsUrgent', 'Срочное оформление');
  readonly commissionAccount = new CommissionAccountField('CommissionAccountId');
  readonly nonResidents = new FormLines<NonResidentModel, NonResidentLineForm>(
    'NonResidentList',
    () => new NonResidentLineForm(this.countries),
  );

  readonly withoutNumber = boxField('IsContractNumber', 'Без номера');
  readonly number = textField('ContractNumber', 'Номер контракта');
  readonly date = dateField('ContractDate', 'Дата подписания контракта');
  readonly endDate = dateField('ContractEndDate', 'Дата завершения обязательств', required);
  readonly currency = new CurrencyField('ContractCurrCode', 'Валюта контракта', required);
  readonly withoutAmount = boxField('IsContractAmount', 'Без суммы');
  readonly amount = amountField('ContractAmount', 'Сумма обязательств', { minValue: 1 });

  readonly uniqueNumber = contractNumberField('PsNumber', true);
  readonly bankDate = dateField('DpBankDate', 'Дата постановки контракта на учет', required);
  readonly removalDate = dateField('BankRemovalDate', 'Дата снятия контракта с учета', required);
  readonly bankNumber = textField('PreviousBankRegnumber', 'Регистрационный номер предыдущего банка УК', {
    required: true,
    inputMode: 'numeric',
    vnMask: { mask: '9999/9999', unMask: true },
  });
  readonly removalGround = radioField(
    'BankRemovalReasonCode',
    '6.1.1',
    GroundCodes,
    'Основание для снятия с учета',
  );

  readonly debt = amountField('DebetsAmount', 'Сумма задолженности', { showLabel: false });
  readonly scheduleSource = radioField(
    'FlagPayReturn',
    '0',
    [
      ['0', 'Сведения из кредитного договора'],
      ['1', 'Оценочные данные'],
    ],
    'Основание заполнения',
  );
  readonly payments = new FormLines<LoanPaymentTerms, PaymentReturnLineForm>(
    'PaymentReturnList',
    () => new PaymentReturnLineForm(),
  );
  readonly directInvestment = boxField('IsDirectInvest', 'Наличие отношений прямого инвестирования');

  override readonly files = filesField();
  private readonly exportTexts = exportTexts[this.CustomMode ? 'custom' : 'ordinary'];
  readonly isExport = boxField('Export', this.exportTexts.box);
  readonly exportKind = selectField('ExportType', 'Тип экспорта', {
    required: true,
    items: toItems(this.exportTexts.kinds),
  });
  readonly employee = new AutocompleteControlModel('Employee', '', [], {
    label: 'ФИО ответственного лица',
    required: this.CustomMode,
  });
  readonly phone = new PhoneControlModel('Phone', '', {
    label: 'Телефон ответственного лица',
    required: this.CustomMode,
  });

  private countries: readonly DictionaryItem[] = [];

  constructor(
    readonly IsCredit: boolean,
    isOther = false,
  ) {
    super(IsCredit ? 'dealpass_cred_181' : 'dealpass_contr_181', () =>
      IsCredit ? new CreditAgreementDetailsModel() : new ContractDetailsModel(),
    );
    this.origin.setSilently(isOther ? 'other' : 'new');
    if (IsCredit) {
      this.number.replaceOptions({ label: 'Номер кредитного договора' });
      this.date.replaceOptions({ label: 'Дата подписания кредитного договора' });
      this.currency.replaceOptions({ label: 'Код валюты' });
    }
  }

  /** It is taken over from another bank. */
  get IsOther(): boolean {
    return this.origin.CurrentValue === 'other';
  }

  setUp({ accounts, persons, countries, currencies }: RegistrationSetup): void {
    this.countries = countries;
    this.currency.offer(currencies);
    this.commissionAccount.offer(accounts);
    this.employee.items = persons.map((person) => {
      const note = [person.Position, person.Phone].filter(Boolean).join(', ');
      return new SelectItem(person.Fio, person.Fio, note, '', person);
    });
    this.employee.ValueChanges.subscribe((name) => {
      const [person, namesake] = persons.filter(({ Fio }) => Fio === name);
      this.phone.prefill(namesake ? '' : (person?.PhoneDigits ?? ''));
    });
    this.employee.onSelectItem.subscribe(({ RelatedData }) =>
      this.phone.prefill((RelatedData as EntitledPersonModel).PhoneDigits),
    );
    this.urgent.ValueChanges.subscribe(() => this.commissionAccount.resetValue({ emitEvent: false }));
    this.start(this.nonResidents, this.payments);
  }

  protected override getControls() {
    return [
      ...[this.origin, this.urgent, this.commissionAccount, this.uniqueNumber, this.number, this.date],
      ...this.newTerms,
      ...this.previousBank,
      ...this.loan,
      ...[this.files, this.isExport, this.exportKind, this.employee, this.phone],
    ];
  }

  protected override applyRules(): void {
    const isNew = !this.IsOther;
    showIf(this.OnUrgent, this.urgent);
    showIf(this.OnUrgent && this.urgent.CurrentValue, this.commissionAccount);
    showIf(isNew, ...this.newTerms);
    showIf(!isNew, this.uniqueNumber);
    showIf(!isNew && !this.CustomMode, ...this.previousBank);
    showIf(isNew && this.IsCredit, ...this.loan);
    this.includeLines(this.nonResidents, isNew);
    this.includeLines(this.payments, isNew && this.IsCredit);

    lockIf(isNew && this.withoutNumber.CurrentValue, this.number);
    lockIf(this.withoutAmount.CurrentValue, this.amount);
    requireIf(isNew ? !this.number.Readonly : this.CustomMode, this.number);
    requireIf(isNew || this.CustomMode, this.date);
    requireIf(!this.amount.Readonly, this.amount);
    this.currency.applyTo(
      this.amount,
      this.debt,
      ...this.payments.forms.flatMap((line) => [line.debt, line.interest]),
    );

    showIf(isNew && !this.IsCredit, this.isExport);
    showIf(this.isExport.Visible && this.isExport.CurrentValue, this.exportKind);
    requireIf(!this.exportKind.Visible && this.Attachments.length === 0, this.files);
  }

  protected override restore(saved: ContractRegistrationApplicationModel): void {
    this.origin.setSilently(saved.IsOther ? 'other' : 'new');
    this.origin.setReadonly(true);
    if (saved.IsOther) {
      this.uniqueNumber.setValue(maskContractNumber(saved.PsNumber ?? saved.DpNum ?? ''), false);
    } else {
      this.withoutNumber.setSilently(!!saved.IsContractNumber || !saved.ContractNumber);
      this.withoutAmount.setSilently(!saved.ContractAmount);
      this.nonResidents.fill(saved.NonResidentList);
      this.payments.fill(saved.PaymentReturnList);
    }
  }

  protected override updateModel(application: ContractRegistrationApplicationModel): void {
    super.updateModel(application);
    application.IsOther = this.IsOther;
    application.NonResidentList = this.nonResidents.toModels();
    application.PaymentReturnList = this.payments.toModels();
    if (this.CustomMode) {
      application.DpDocType = this.IsOther ? '1' : '0';
    } else if (application.PsNumber) {
      const [DpNum1, DpNum2, DpNum3, DpNum4, DpNum5] = application.PsNumber.split('/');
      Object.assign(application, { DpNum1, DpNum2, DpNum3, DpNum4, DpNum5, PsNumber: undefined });
    }
  }

  private get newTerms() {
    return [this.withoutNumber, this.endDate, this.currency, this.withoutAmount, this.amount];
  }

  private get previousBank() {
    return [this.bankDate, this.removalDate, this.bankNumber, this.removalGround];
  }

  private get loan() {
    return [this.debt, this.scheduleSource, this.directInvestment];
  }
}
