import { CurrencyCodes, DateUtils, ServerRecord, cleanDto } from '@/core/utilities';
import { DocumentDetailRow, DocumentRowKind } from '@/documents';
import {
  Line,
  day,
  listOf,
  named,
  number,
  optional,
  readFields,
  withFields,
  writeFields,
} from '@/documents/fields';
import {
  applicationWith,
  attachmentsRow,
  bankMarkRows,
  bankMarks,
  textRow,
} from '../records/application-model';
import { flag, text } from '../records/record-fields';

export class NonResidentModel extends withFields(Line, {
  NonResidentName: named('nonresidentName', text),
  CountryCode: text,
}) {}

/** A line of a credit agreement's schedule: a payment of the principal, and one of interest. */
export class LoanPaymentTerms extends withFields(Line, {
  PayDebtDate: day,
  PayDebtAmount: number,
  PayPercDate: optional(day),
  PayPercAmount: optional(number),
  SpecConditions: text,
}) {}

const person = { Employee: text, Phone: text };
const urgency = { IsUrgent: flag, CommissionAccountId: text };
const parties = { NonResidentList: named('nonresidentList', listOf(NonResidentModel)) };
const exportTerms = { Export: flag, ExportType: text };
const loan = {
  FlagPayReturn: text,
  DebetsAmount: number,
  IsDirectInvest: flag,
  PaymentReturnList: listOf(LoanPaymentTerms),
};
const numberParts = {
  DpNum1: text,
  DpNum2: text,
  DpNum3: text,
  DpNum4: text,
  DpNum5: text,
};
const previousBank = {
  PsNumber: optional(text),
  PreviousBankRegnumber: named('previousBankRegNumber', text),
  DpBankDate: optional(day),
  BankRemovalDate: optional(day),
  BankRemovalReasonCode: text,
};

/** `IsContractNumber` and `IsContractAmount` say that the contract has none. */
const contractTerms = {
  ContractCurrCode: named('conCurrenceCode', text),
  ContractNumber: named('conNumber', text),
  ContractDate: named('conDate', day),
  ContractEndDate: named('conEndDate', optional(day)),
  ContractAmount: named('conAmount', number),
  IsContractNumber: named('isConNumber', optional(flag)),
  IsContractAmount: named('isConAmount', optional(flag)),
};
const creditTerms: typeof contractTerms = {
  ContractCurrCode: named('contrCurrCode', text),
  ContractNumber: named('contrNumber', text),
  ContractDate: named('contrDate', day),
  ContractEndDate: named('contrEndDate', optional(day)),
  ContractAmount: named('contrAmount', number),
  IsContractNumber: named('isContrNumber', optional(flag)),
  IsContractAmount: named('isContrAmount', optional(flag)),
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
  DpDocType: text,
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
