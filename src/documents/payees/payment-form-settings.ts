import { filledList, flag, group, options, present, reading, settings, text, truthy } from '@/core/settings';

type Texts = readonly string[];

const pattern = (initial?: string) =>
  reading(truthy<string | undefined>(initial), (source) => (source ? new RegExp(source) : undefined));

/** How payment forms know special accounts and codes, and which of their fields they show. */
export class PaymentFormOptions extends options({
  // Beginnings of account numbers
  /** Transfers from these to `NonResident` accounts name the payer's address, above `MinAmountForAddAdressBudget`. */
  AddAddress: reading(present(), (): Texts => [
    '401',
    '402',
    '403',
    '404',
    '405',
    '406',
    '407',
    '40807',
    '40802',
  ]),
  NonResident: truthy<Texts>(['30111', '30122', '30114', '30123', '30230', '30231']),
  MinAmountForAddAdressBudget: truthy('15000'),
  /** Sole traders. */
  Ip: truthy<Texts>(['40802']),
  /** The tax authority, whose payees need an OKATO and a KBK. */
  KontoNalog: { ...truthy<Texts>(['40101']), key: 'nalog' },
  /** Payees that give a UIP instead of a UIN. */
  Balance: truthy<Texts>(['40822']),
  /** Payments to them are salaries; the classic form then writes purpose and priority itself. */
  SalaryAcc: present<Texts | null>([]),

  // Treasury accounts, by the patterns of account and BIK together
  RussianAccRegExp: truthy<Texts>([
    '^(401\\d{17})$',
    '^(40302\\d{15})$',
    '^(40501\\d{8}2\\d{6})$',
    '^(40[6-7]01\\d{8}(1|3)\\d{6})$',
    '^(40[5-7]03\\d{8}4\\d{6})$',
    // Since 2021
    '^(03\\d{18})$',
  ]),
  RussianBikRegExp: truthy<Texts>(['^(\\d{6}00[0-2])$', '^(0[0-2]\\d{7})$']),

  // Codes of budget payments
  /** Beginnings of the KBK of fines. */
  KbkFine: truthy<Texts>(['32211617', '32111625', '18811630', '18811674', '18811690', '999116']),
  /** Patterns of the KBK of traffic fines. */
  KbkGIBDDRegExp: truthy<Texts>([]),
  /** Patterns of the KBK of customs payments. */
  KbkTamozhRegExp: reading(present(), (): Texts => ['^(153\\d{17})$']),
  /** The grounds of customs payments, by their ids in the bank's dictionary. */
  GroundsForTamozh: truthy<readonly { value: string; id: number }[]>([
    { value: '00', id: 2671 },
    { value: 'ДЕ', id: 2663 },
    { value: 'ПО', id: 2664 },
    { value: 'КТ', id: 2665 },
    { value: 'ИД', id: 2666 },
    { value: 'ИН', id: 7220896 },
    { value: 'ИП', id: 2667 },
    { value: 'ТУ', id: 2668 },
    { value: 'БД', id: 2669 },
    { value: 'ПД', id: 2677 },
    { value: 'КП', id: 2670 },
    { value: 'ДК', id: 2673 },
    { value: 'ПК', id: 2674 },
    { value: 'КК', id: 2675 },
    { value: 'ТК', id: 2676 },
    { value: 'КВ', id: 2678 },
  ]),
  /** The lengths that an OKATO may have. */
  OkatoMaxLength: reading(filledList<number>(), (lengths) => (lengths.length ? lengths : [8, 11])),
  TaxDocNumRegexp: pattern(),
  TaxOrgCodeRegexp: pattern('^(((?![0]{8})\\d{8}|(^0$)))$'),
  CheckTaxCodeDate: present(false),
  /** The payer statuses with which a company may pay for somebody else; any if there are none. */
  ThirdPartyPayeeStats: present<Texts>(['01', '09', '10', '11', '12', '13']),
  ThirdPartyPayeeControlPlaceholder: present('Наименование/ФИО'),
  DisallowThirdPartyPayments: flag(),

  // Fields of the forms
  /** Closing the offer to change the form leaves the payee's account as it was typed. */
  RussianAllowOnBudget: flag(),
  /** The payer's name isn't sent: the bank knows it. */
  EditFullNameDisabled: present(false),
  NoNdsInDescription: present(false),
  NoBudgetNdsInDescription: present(false),
  NoNdsInDescriptionSelf: present(false),
  NoKvoInDescription: present(false),
  NoNdsTypeIdInRequest: { ...present(false), key: 'noNdsTypeIdInReques' },
  ShowNdsInBudgetForm: flag(),
  FilterAccountsBySubType: present(false),
  ClearSomeFieldsOnRepeat: present(false),
  /** Where the date would stand with the payee, payments to the budget and the classic form ask for it too. */
  UseDocDateControl: present(false),
  /** The payment's date stands among the additional fields; otherwise with the payee, and own transfers have none. */
  UseDocDateInSimpleForm: flag(),
  UsePaymentByCredit: present(false),
  /** The overdrafts are loaded, and with `PaymentByOverdraftError` the amount's warning tells what one of them pays. */
  UsePaymentByOverdraft: present(false),
  PaymentByOverdraftError: flag(true),
  /** The user isn't asked to agree to a payment after the bank's hours. */
  NoAgreeExtraConditions: present(false),
  /** The company's own KPP can be typed, or chosen among those that it has. */
  AllowEditOwnerKpp: present(false),
  AdditionalKpp: flag(),
  UseSalaryPayments: present(false),
  /** Transfers between own accounts are payment orders of the kind `SELF`. */
  UseCorrTypeSelf: present(false),
  UnrequiredCorrAccNumberForRur: present(false),
  ShowRevenueTypeCode: flag(true),
  NameRevenueTypeCode: text('Назначение платежа (20)'),
  HintRevenueTypeCode: text('Назначение платежа (20)'),
  SendTypesDef: truthy('1'),
  ExtendedDayAlert: text(''),
  /** A payment of income says how much of it was withheld under a writ of execution. */
  ShowExecDocAmount: flag(),
  HintExecDocAmount: text(''),
  WarningExecDocAmount: text(''),

  // Transfers to the company's deposits
  AddDepositsSelfPayment: present(false),
  /** The amount's hint tells how much the deposit still takes. */
  ShowMaxAmountTip: present(true),
  /** The purpose of payments to a deposit: the first "%s" is the contract's number, the second the day of opening. */
  DepositDescription: present<string | null>(''),
}) {}

export const PaymentFormSettings = settings('paymentOrder', { Form: group('form', PaymentFormOptions) });
