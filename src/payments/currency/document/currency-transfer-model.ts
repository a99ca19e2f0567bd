import { AmountValue, CurrencyCodes, DateUtils, ServerRecord, cleanDto } from '@/core/utilities';
import { DocumentDetailRow, DocumentRowKind, MoneyDocumentModel, SignStatus } from '@/documents';
import type { OperationSummary } from '@/documents';
import { plainText, readFields, under, writeFields } from '@/documents/fields';
import type { OrganizationModel } from '@/user';
import { ContractOperationModel, UniqueContractNumberModel } from './unique-contract-number-model';

const texts = under(plainText, {
  Urgenttype: 'urgenttype',
  IsBankCrossRate: 'isBankCrossRate',
  CrossRate: 'crossRate',
  CorrAccNumber: 'corrAccNumber',
  CorrFullname: 'corrFullname',
  CorrCountryCode: 'corrCountryCode',
  CorrPlace: 'corrPlace',
  CorrAddress: 'corrAddress',
  CorrBankSwift: 'corrBankSwift',
  CorrBankClearingCodeCountry: 'corrBankClearingCodeCountry',
  CorrBankClearingCode: 'corrBankClearingCode',
  IntermediaryBankSwift: 'intermediaryBankSwift',
  IntermediaryBankCountryCode: 'intermediaryBankCountryCode',
  IntermediaryBankClearingCodeCountry: 'intermediaryBankClearingCodeCountry',
  IntermediaryBankClearingCode: 'intermediaryBankClearingCode',
  CorrAccNumberIntermediary: 'corrAccNumberIntermediary',
  AdditionalInfo: 'additionalInfo',
  ChargesType: 'chargesType',
  ChargesAccId: 'chargesAccId',
  ChargesConvAccId: 'chargesConvAccId',
  PayUntil: 'payUntil',
  EmployeeFio: 'employeeFio',
  EmployeePhone: 'employeePhone',
  AdditionalInfoCurrControl: 'additionalInfoCurrControl',
  ServiceCode: 'serviceCode',
  CurrDealInqNumber: 'currDealInqNumber',
  CurrDealInqDate: 'currDealInqDate',
  TaxConfirmPayDoc: 'taxConfirmPayDoc',
  InfoForBank: 'infoForBank',
  FullName: 'fullname',
  Address: 'address',
  ComissionAccNumber: 'chargesCurrControlAccNumber',
});

/** A payment order in a foreign currency, sent through SWIFT. */
export class CurrencyTransferModel extends MoneyDocumentModel {
  override IgnoreWarnings = false;

  /** `Amount` is in `CurrCode`, which isn't the currency of the account. */
  IsMultiCurr = false;
  /** What leaves the account, in its currency. */
  PayAmount = 0;
  IsBankCrossRate?: string;
  CrossRate?: string;
  Urgenttype?: string;
  PayUntil?: string;

  /** The payer's international address. */
  Address?: string;
  EmployeeFio?: string;
  EmployeePhone?: string;

  // The beneficiary
  CorrFullname?: string;
  CorrCountryCode?: string;
  CorrPlace?: string;
  CorrAddress?: string;
  AdditionalInfo?: string;

  // The beneficiary's bank, and the one in between
  IsOurBank = false;
  CorrBankSwift?: string;
  CorrBankClearingCodeCountry?: string;
  CorrBankClearingCode?: string;
  IntermediaryBankSwift?: string;
  IntermediaryBankCountryCode?: string;
  IntermediaryBankClearingCodeCountry?: string;
  IntermediaryBankClearingCode?: string;
  CorrAccNumberIntermediary?: string;

  /** Who pays the charges: "BEN" the beneficiary, "OUR" the payer, "OUR_G" the payer with a guarantee. */
  ChargesType?: string;
  ChargesAccId?: string;
  ChargesConvAccId?: string;
  ServiceCode?: string;
  InfoForBank?: string;

  // Currency control
  /** The account that pays for it. */
  ComissionAccNumber?: string;
  UniqueContractNumberList: readonly UniqueContractNumberModel[] = [];
  AdditionalInfoCurrControl?: string;
  CurrDealInqNumber?: string;
  CurrDealInqDate?: string;
  TaxConfirmPayDoc?: string;

  protected override readonly offActions = ['create_template'];

  constructor() {
    super('qorsaul_curr', 'doc_platpor_curr');
  }

  override fromDto(record: object): void {
    super.fromDto(record);
    const sent = new ServerRecord(record);
    Object.assign(this, readFields(record, texts));
    this.IsMultiCurr = sent.flag('isMultiCurr');
    this.IsOurBank = sent.flag('isOurBank');
    this.PayAmount = sent.number('payAmount') ?? 0;
    this.UniqueContractNumberList = UniqueContractNumberModel.prepareData(
      sent.list('uniqueContractNumberList'),
    );

    // The bank may name currencies by their letters only, and rubles by the former ones.
    if (this.IsMultiCurr && !sent.text('currCode')) {
      const letters = sent.text('currCodeIso').replace('RUR', 'RUB');
      this.CurrCode = CurrencyCodes.numericOf(letters) ?? this.CurrCode;
    }
    // A transfer in the account's own currency comes without an amount and a currency of its own.
    const named = CurrencyCodes.BaseCode[this.CurrCode ?? ''];
    const currency = this.IsMultiCurr ? named : this.AccCurrIso || named;
    this.Amount = this.IsMultiCurr ? this.Amount : this.PayAmount || this.Amount;
    this.CurrCodeIso = currency ?? this.CurrCodeIso;
    this.CorrAccCurrIso = currency ?? this.CorrAccCurrIso;
  }

  fromDtoOrganization({ INN }: OrganizationModel): void {
    this.Inn = INN;
  }

  override toDto(): Record<string, unknown> {
    const amount = this.IsMultiCurr ? this.Amount : this.PayAmount;
    const currency = this.CurrCode || CurrencyCodes.numericOf(this.CurrCodeIso ?? '');
    const contracts = this.UniqueContractNumberList.map((contract) =>
      contract.toDto([new ContractOperationModel(contract.OperCode, currency, amount)]),
    );
    return cleanDto({
      ...super.toDto(),
      ...writeFields(this, texts),
      ...(this.IsMultiCurr ? { amount, currCode: this.CurrCode } : { amount: undefined, payAmount: amount }),
      accCurr: undefined,
      isMultiCurr: this.IsMultiCurr,
      isOurBank: `${this.IsOurBank}`,
      corrBankSwift: this.CorrBankSwift || undefined,
      chargesCurrControlAccNumber: this.ComissionAccNumber || undefined,
      uniqueContractNumberList: contracts.length ? contracts : undefined,
    });
  }

  override createSummary(): OperationSummary {
    return {
      amount: new AmountValue(-this.Amount, this.CurrCodeIso ?? ''),
      detailActions: {
        create: 'Повторить операцию',
        print: 'Распечатать',
        request_cancel: 'Отменить операцию',
      },
    };
  }

  override createDetailsTable(): DocumentDetailRow[] {
    const { text, table } = DocumentDetailRow;
    const country = this.CorrCountryCode ? { countryNameByCode: this.CorrCountryCode } : undefined;
    const isSigned = (this.Status?.SignStatus ?? SignStatus.not_signed) !== SignStatus.not_signed;
    return [
      text('Дата платежа', DateUtils.toRelativeDayTitle(this.DocDate, false)),
      table('Реквизиты получателя', [
        text('Наименование', this.CorrFullname),
        text('Номер счета или IBAN', this.CorrAccNumber),
        new DocumentDetailRow({ title: 'Страна', loadExtraOptions: country }),
        text('Город', this.CorrPlace),
        text('Улица, дом', this.CorrAddress),
      ]),
      table('Банк получателя', [
        text('SWIFT код', this.CorrBankSwift),
        text('Наименование банка', this.CorrDirection.CorrBankName),
      ]),
      ...(isSigned ? [new DocumentDetailRow({ title: 'Подпись', type: DocumentRowKind.Loader })] : []),
    ];
  }
}
