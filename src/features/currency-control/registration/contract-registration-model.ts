import { CurrencyCodes, DateUtils, ServerRecord, cleanDto } from '@/core/utilities';
import { DocumentDetailRow, DocumentRowKind } from '@/documents';
import {
  applicationWith,
  attachmentsRow,
  bankMarkRows,
  bankMarks,
  textRow,
} from '../records/application-model';
import {
  amount,
  date,
  flag,
  ifSet,
  list,
  readFields,
  recordWith,
  text,
  writeFields,
} from '../records/record-fields';

export class NonResidentModel extends recordWith({
  NonResidentName: text('nonresidentName'),
  CountryCode: text('countryCode'),
}) {}

/** A line of a credit agreement's schedule: a payment of the principal, and one of interest. */
export class LoanPaymentTerms extends recordWith({
  PayDebtDate: date('payDebtDate'),
  PayDebtAmount: amount('payDebtAmount'),
  PayPercDate: ifSet(date('payPercDate')),
  PayPercAmount: ifSet(amount('payPercAmount')),
  SpecConditions: text('specConditions'),
}) {}

const person = { Employee: text('employee'), Phone: text('phone') };
const urgency = { IsUrgent: flag('isUrgent'), CommissionAccountId: text('commissionAccountId') };
const parties = { NonResidentList: list('nonresidentList', NonResidentModel) };
const exportTerms = { Export: flag('export'), ExportType: text('exportType') };
const loan = {
  FlagPayReturn: text('flagPayReturn'),
  DebetsAmount: amount('debetsAmount'),
  IsDirectInvest: flag('isDirectInvest'),
  PaymentReturnList: list('paymentReturnList', LoanPaymentTerms),
};
const numberParts = {
  DpNum1: text('dpNum1'),
  DpNum2: text('dpNum2'),
  DpNum3: text('dpNum3'),
  DpNum4: text('dpNum4'),
  DpNum5: text('dpNum5'),
};
const previousBank = {
  PsNumber: ifSet(text('psNumber')),
  PreviousBankRegnumber: text('previousBankRegNumber'),
  DpBankDate: ifSet(date('dpBankDate')),
  BankRemovalDate: ifSet(date('bankRemovalDate')),
  BankRemovalReasonCode: text('bankRemovalReasonCode'),
};

/** `IsContractNumber` and `IsContractAmount` say that the contract has none. */
const contractTerms = {
  ContractCurrCode: text('conCurrenceCode'),
  ContractNumber: text('conNumber'),
  ContractDate: date('conDate'),
  ContractEndDate: ifSet(date('conEndDate')),
  ContractAmount: amount('conAmount'),
  IsContractNumber: ifSet(flag('isConNumber')),
  IsContractAmount: ifSet(flag('isConAmount')),
};
const creditTerms: typeof contractTerms = {
  ContractCurrCode: text('contrCurrCode'),
  ContractNumber: text('contrNumber'),
  ContractDate: date('contrDate'),
  ContractEndDate: ifSet(date('contrEndDate')),
  ContractAmount: amount('contrAmount'),
  IsContractNumber: ifSet(flag('isContrNumber')),
  IsContractAmount: ifSet(flag('isContrAmount')),
};

/** Asks the bank to register a contract or a credit agreement: a new one, or one that another bank had before. */
export abstract class ContractRegistrationApplicationModel extends applicationWith({
  ...person,
  ...urgency,
  ...parties,
  ...exportTerms,
  ...loan,
  ...numberParts,
  ...previousBank,
  ...contractTerms,
  ...bankMarks,
  DpDocType: text('dpDocType'),
}) {
  /** It is taken over from another bank. */
  IsOther = false;

  constructor(readonly IsCredit: boolean) {
    super(
      IsCredit ? 'dealpass_cred_181' : 'dealpass_contr_181',
      `Заявление на постановку ${IsCredit ? 'кредитного договора' : 'контракта'} на учет`,
    );
  }

  get Currency(): string | undefined {
    return CurrencyCodes.BaseCode[this.ContractCurrCode ?? ''];
  }

  /** The unique number, when the bank has it in its five parts. */
  get DpNum(): string | undefined {
    return this.DpNum1 && [this.DpNum1, this.DpNum2, this.DpNum3, this.DpNum4, this.DpNum5].join('/');
  }

  override fromDto(record: object): void {
    super.fromDto(record);
    Object.assign(this, readFields(record, this.terms));
    const sent = new ServerRecord(record);
    this.IsOther = this.DpDocType ? this.DpDocType === '1' : sent.text('transferContract') === 'true';
    // The bank takes this key with a capital N, and may give it back with a small one.
    this.PreviousBankRegnumber ??= sent.text('previousBankRegnumber') || undefined;
  }

  override toDto(): Record<string, unknown> {
    const noNumber = this.IsCredit ? undefined : 'БН';
    const terms = {
      ...this,
      ContractNumber: this.IsContractNumber ? noNumber : this.ContractNumber,
      ContractAmount: this.IsContractAmount ? undefined : this.ContractAmount,
    };
    return cleanDto({
      id: this.Id,
      dpDocType: this.DpDocType && Number(this.DpDocType),
      ...writeFields(this, { ...person, ...(this.IsUrgent && urgency) }),
      ...(this.IsOther
        ? {
            transferContract: true,
            ...writeFields(this, { ...previousBank, ...(!this.PsNumber && numberParts) }),
          }
        : writeFields(this, { ...parties, ...(this.Export && exportTerms), ...(this.IsCredit && loan) })),
      ignoreWarnings: !!this.IgnoreWarnings,
      ...writeFields(terms, this.terms),
    });
  }

  override createDetailsTable(): DocumentDetailRow[] {
    const { ContractAmount: amount, Currency: currencyISO } = this;
    const rows = [
      textRow('Номер контракта', this.ContractNumber),
      textRow('Дата контракта', DateUtils.toIsoDate(this.ContractDate)),
      textRow('Дата завершения обязательств', DateUtils.toIsoDate(this.ContractEndDate)),
      ...bankMarkRows(this),
      new DocumentDetailRow({
        title: 'Сумма обязательств по контракту',
        body: amount ? { amount, currencyISO } : undefined,
        type: DocumentRowKind.Money,
      }),
      ...(this.NonResidentList ?? []).map((party) =>
        textRow('Наименование нерезидента', party.NonResidentName),
      ),
      textRow('Уникальный номер контракта', this.Status?.Status === 'end' ? this.DpNum : undefined),
    ];
    return [...super.createDetailsTable(rows), attachmentsRow(this)];
  }

  private get terms() {
    return this.IsCredit ? creditTerms : contractTerms;
  }
}

export class ContractDetailsModel extends ContractRegistrationApplicationModel {
  constructor() {
    super(false);
  }
}

export class CreditAgreementDetailsModel extends ContractRegistrationApplicationModel {
  constructor() {
    super(true);
  }
}
