import { DateUtils, ServerRecord } from '@/core/utilities';
import {
  ContragentType,
  MoneyDocumentModel,
  PaymentFormSettings,
  findContragentType,
} from '@/documents/basic';
import { plainText, readFields, under, writeFields } from '@/documents/fields';
import type { KnownRecord } from '@/documents';
import type { OrganizationModel } from '@/user';

/** The priority of ordinary payments. */
export const UrgenttypeDef = '5';

const texts = under(plainText, {
  Opertype: 'opertype',
  NdsTypeId: 'ndsTypeId',
  NotifyReceiverPhone: 'notifyReceiverPhone',
  NotifyReceiverEmail: 'notifyReceiverEmail',
  CurrOperCode: 'currOperCode',
  Vk3: 'vk3',
  Uin: 'uin',
  CreditContractNum: 'creditContractNum',
});

/** The bank knows these of the company's own accounts, and takes no others for them. */
const ownAccountKeys = ['corrInn', 'corrKpp', 'corrAccNumber', 'corrBankBik'];

/** What only some payees, operations and ways to pay bring with them. */
const passingKeys = [
  ...['creditContractNum', 'corrBankRuAccId', 'currOperCode'],
  ...['stat', 'kbk', 'okato', 'ground', 'tax1', 'tax2', 'tax3', 'taxdocdate', 'taxdocnum'],
];

/** A payment order in rubles: to anybody in the country, the budget included, or to another account of the company. */
export class PaymentOrderModelBase extends MoneyDocumentModel {
  CorrType?: ContragentType;
  /** How the bank sends it: as usual, urgently, or after the end of the day. */
  Sendtype = PaymentFormSettings.Instance.Form.SendTypesDef;
  /** The order in which the bank pays when there isn't enough money for all. */
  Urgenttype = UrgenttypeDef;
  Opertype?: string;
  NdsTypeId?: string;
  /** The code of field 22. */
  Uin?: string;
  /** False when only a template is to be saved. */
  CreateDoc?: boolean;
  /** The bank may carry it out after its hours, for a fee. Absent where nobody was asked. */
  AcceptCli?: boolean;

  // The payee is told of the payment
  NotifyReceiverEnabled = false;
  NotifyReceiverPhone?: string;
  NotifyReceiverEmail?: string;

  // Currency control
  CurrOperCode?: string;
  /** When the operation is expected to end. */
  Vk2?: Date;
  /** The unique number of the contract. */
  Vk3?: string;

  /** The credit that pays; "not null" for one that is still to be taken. */
  CreditContractNum?: string;

  /** The company pays what somebody else owes to the budget. */
  ThirdPartyEnabled = false;
  /** The company pays somebody else's tax, as tax payments say it. */
  PayNalogCorr = false;

  /** What the bank had of an order that goes on in another form, when its user last read or saved it. */
  Seen?: KnownRecord['seen'];

  constructor() {
    super('qorsaul', 'doc_platpor');
  }

  /** Names the company as the payer. */
  fromDtoOrganization({ INN, KPP }: OrganizationModel): void {
    this.Inn = INN;
    this.Kpp = KPP;
  }

  override fromDto(record: object): void {
    super.fromDto(record);
    const sent = new ServerRecord(record);
    const isTrue = (key: string) => sent.text(key) === 'true';
    Object.assign(this, readFields(record, texts));
    this.CorrType = findContragentType(sent.text('corrType'));
    this.Sendtype = sent.text('sendtype') || this.Sendtype;
    this.Urgenttype = sent.text('urgenttype') || this.Urgenttype;
    this.CreateDoc = sent.has('createDoc') ? isTrue('createDoc') : undefined;
    this.AcceptCli = sent.has('acceptCli') ? isTrue('acceptCli') : undefined;
    this.NotifyReceiverEnabled = isTrue('notifyReceiverEnabled');
    this.Vk2 = sent.date('vk2');
    this.ThirdPartyEnabled = isTrue('thirdPartyPayment');
    this.PayNalogCorr = isTrue('payNalogCorr');
  }

  override toDto(): Record<string, unknown> {
    const record: Record<string, unknown> = {
      ...super.toDto(),
      ...writeFields(this, texts),
      corrType: this.CorrType === undefined ? undefined : ContragentType[this.CorrType],
      sendtype: this.Sendtype,
      urgenttype: this.Urgenttype,
      createDoc: this.CreateDoc,
      acceptCli: this.AcceptCli?.toString(),
      docNumber: this.DocNumber,
      inn: this.Inn,
      kpp: this.Kpp,
      notifyReceiverEnabled: `${this.NotifyReceiverEnabled}`,
      vk2: this.Vk2 && DateUtils.toIsoDate(this.Vk2),
      vk3: this.Vk3 || undefined,
      thirdPartyPayment: `${this.ThirdPartyEnabled}`,
      payNalogCorr: `${this.PayNalogCorr}`,
    };
    if (
      this.NdsTypeId &&
      (this.CorrType === ContragentType.NALOG || this.CorrType === ContragentType.TAMOZH)
    ) {
      // Only of budget payments does the bank read it as a number.
      record['ndsTypeId'] = Number(this.NdsTypeId) || this.NdsTypeId;
    }
    if (this.CorrAccId) {
      ownAccountKeys.forEach((key) => delete record[key]);
      record['corrAccId'] = this.CorrAccId;
    }
    const { ShowExecDocAmount, ShowRevenueTypeCode, UnrequiredCorrAccNumberForRur } =
      PaymentFormSettings.Instance.Form;
    if (!record['corrAccNumber'] && UnrequiredCorrAccNumberForRur) {
      record['corrAccNumber'] = null;
    }
    // An order that is saved anew keeps what it leaves out, so what it says no more goes out empty.
    const emptied = [
      ...(ShowExecDocAmount ? ['execDocAmount'] : []),
      ...(this.Id && ShowRevenueTypeCode ? ['revenueTypeCode'] : []),
      ...(this.Id ? passingKeys : []),
    ];
    emptied.forEach((key) => (record[key] ??= ''));
    return record;
  }
}
