import { withoutBlanks } from '@/core/utilities';
import { CurrencyContractModel } from '@/payments/contracts';
import { SwiftBankControlModel, accountAbroad } from '@/payments/foreign-banks';
import { AccountModel } from '@/products';
import { AppValidators, AutocompleteControlModel, PhoneControlModel } from '@/ui/forms';
import { DictionaryItem } from '@/user';
import { ApplicationForm } from '../forms/application-form';
import { ContractChoice } from '../forms/contract-choice';
import { requireIf, showIf } from '../forms/field-values';
import {
  AccountField,
  ButtonRowField,
  amountField,
  boxField,
  dateField,
  radioField,
  required,
  requiredSum,
  textField,
  toCodeItems,
} from '../forms/fields';
import { CurrencyReceiptNoticeModel } from '../notices/currency-receipt-notice-model';
import { SellAction, TransitOrderModel } from './transit-order-model';

export interface TransitSetup {
  readonly debitAccounts: readonly AccountModel[];
  readonly creditAccounts: readonly AccountModel[];
  readonly dealPass: readonly CurrencyContractModel[];
  readonly currOperTypes: readonly DictionaryItem[];
  /** Without a notice the user types what has come. */
  readonly transit?: CurrencyReceiptNoticeModel;
}

const [ownAccount, otherBank] = ['0', '1'];

/** What is to be done with one receipt on the transit account. */
export class TransitOrderFormModel extends ApplicationForm<TransitOrderModel> {
  readonly transitAccount = new AccountField('TransAccId', 'Счет списания', required);
  readonly total = amountField('TransAmountTotal', 'Сумма уведомления', requiredSum);
  readonly receipt = [
    textField('NoticeNumber', 'Номер уведомления о зачислении средств', required),
    dateField('NoticeDate', 'Дата уведомления о зачислении средств', required),
    this.transitAccount,
    this.total,
  ];

  readonly action = radioField('SellActions', 'enroll', [
    ['enroll', 'Зачислить в валюте поступления'],
    ['sell', 'Продать валюту'],
    ['part-sell-enroll', 'Часть продать/Часть зачислить'],
  ]);
  readonly rubleAccount = new AccountField('RecvRurAccId', 'Счёт зачисления');
  readonly sold = amountField('AmountSellCurr', 'Сумма обязательств');
  readonly creditType = new ButtonRowField(
    'CreditType',
    [
      [ownAccount, 'На свой счет'],
      [otherBank, 'В другой банк'],
    ],
    'Куда зачислить',
  );
  readonly creditAccount = new AccountField('AccCreditId', 'Счёт зачисления');
  readonly otherAccount = textField('AccCredit', 'Номер счета, куда будут зачислены средства в валюте', {
    ...required,
    ...accountAbroad,
  });
  readonly swift = new SwiftBankControlModel('RecvCurrSwift');
  readonly credited = amountField('AmountCredit', 'Сумма обязательств');
  readonly sale = [this.rubleAccount, this.sold];
  readonly crediting = [this.creditType, this.creditAccount, this.otherAccount, this.swift, this.credited];

  readonly code = new AutocompleteControlModel('OperCode', '', [], {
    label: 'Код валютной операции',
    searchInDescription: true,
  });
  readonly contract = new ContractChoice(
    textField('ContrNum', 'Номер контракта', required),
    dateField('ContrDate', 'Дата', required),
  );
  readonly person = [
    textField('Employee', 'ФИО ответственного лица', {
      required: true,
      customValidators: [AppValidators.checkFio(2)],
    }),
    new PhoneControlModel('Phone', '', { label: 'Номер телефона ответственного лица', required: true }),
  ];
  readonly notifies = boxField('NotifyReceiverEnabled', 'Уведомить корреспондента');
  readonly notification = [
    new PhoneControlModel('NotifyReceiverPhone', '', { label: 'Номер телефона' }),
    textField('NotifyReceiverEmail', 'E-Mail', { inputMode: 'email' }),
    textField('NotifyAdditionalInfo', 'Дополнительная информация получателю'),
    boxField('NotifyPrintFormEnabled', 'Отправить печатную форму'),
  ];

  /** The notice that the order is made for. */
  Transit?: CurrencyReceiptNoticeModel;

  constructor(readonly TransitId?: string) {
    super('doc_transit_pay_doc', () => new TransitOrderModel());
  }

  get SellAction(): SellAction {
    return this.action.CurrentValue as SellAction;
  }

  private get currency(): string | undefined {
    return (this.Transit ?? this.transitAccount.CurrentValue)?.Currency;
  }

  setUp({ debitAccounts, creditAccounts, dealPass, currOperTypes, transit }: TransitSetup): void {
    this.Transit = transit;
    this.transitAccount.offer(debitAccounts);
    this.rubleAccount.offer(creditAccounts.filter(({ IsCurrency }) => !IsCurrency));
    this.creditAccount.offer(
      creditAccounts.filter(
        ({ Currency, Number }) => !transit || (Currency === transit.Currency && Number !== transit.AccNumber),
      ),
    );
    const isListed = AppValidators.checkAutocomplteItems(currOperTypes.map(({ Code }) => Code));
    this.code.replaceOptions({ items: toCodeItems(currOperTypes), customValidators: [isListed] });
    if (dealPass.some(({ DpNum }) => DpNum)) {
      this.contract.offer(dealPass);
    }
    this.action.ValueChanges.subscribe(() => this.creditType.setSilently(ownAccount));
    this.start();
  }

  protected override getControls() {
    return [
      ...[...this.receipt, this.action, ...this.sale, ...this.crediting, this.code],
      ...[...this.contract.fields, ...this.person, this.notifies, ...this.notification],
    ];
  }

  protected override applyRules(): void {
    const action = this.SellAction;
    const isPart = action === 'part-sell-enroll';
    const isOwn = this.creditType.CurrentValue === ownAccount;
    showIf(!this.Transit, ...this.receipt);
    showIf(action !== 'enroll', this.rubleAccount);
    showIf(action !== 'sell', this.creditType);
    showIf(action !== 'sell' && isOwn, this.creditAccount);
    showIf(action !== 'sell' && !isOwn, this.otherAccount, this.swift);
    showIf(isPart, this.sold, this.credited);
    // Either part may be left out or be 0, but not both.
    const lacksSum = isPart && !this.sold.CurrentValue && !this.credited.CurrentValue;
    [this.sold, this.credited]
      .filter(({ IsRequired }) => IsRequired !== lacksSum)
      .forEach((part) => part.replaceOptions(lacksSum ? requiredSum : { required: false, minValue: 0 }));
    requireIf(isPart ? !!this.sold.CurrentValue : action === 'sell', this.rubleAccount);
    requireIf(isPart ? !!this.credited.CurrentValue : action === 'enroll', this.creditAccount);
    showIf(this.notifies.CurrentValue, ...this.notification);
    this.contract.applyRules();
    [this.total, this.sold, this.credited].forEach((amount) => amount.setCurrency(this.currency));
  }

  protected override restore({ SellAction, AccCredit, RecvCurrSwift, DpNum }: TransitOrderModel): void {
    this.action.setSilently(SellAction);
    this.creditType.setSilently(AccCredit || RecvCurrSwift ? otherBank : ownAccount);
    this.swift.setSwift(RecvCurrSwift);
    this.contract.isOwn.setSilently(!DpNum);
    if (DpNum) {
      this.contract.choose(DpNum);
    }
  }

  protected override updateModel(order: TransitOrderModel): void {
    super.updateModel(order);
    if (this.Transit) {
      const { DocNumber, DocDate, Amount, AccNumber } = this.Transit;
      const TransAccId = this.transitAccount.ListItems.find(({ Number }) => Number === AccNumber)?.Id ?? '';
      Object.assign(order, {
        NoticeNumber: DocNumber,
        NoticeDate: DocDate,
        TransAmountTotal: Amount,
        TransAccId,
      });
    }
    if (this.SellAction === 'enroll') {
      Object.assign(order, { AmountSellCurr: 0, AmountCredit: order.TransAmountTotal });
    } else if (this.SellAction === 'sell') {
      Object.assign(order, { AmountSellCurr: order.TransAmountTotal, AmountSellOver: '0' });
    }
    order.Currency = this.currency;
    order.AccCredit = order.AccCredit && withoutBlanks(order.AccCredit);
    order.AccCreditSelfBnk = !!order.AccCreditId;
    order.NotifyPrintFormEnabled ??= false;
    order.DpNum = this.contract.DpNum;
    if (this.contract.Contract) {
      const { ContrNum, ContrDate, Dpdate: DpDate } = this.contract.Contract;
      Object.assign(order, { ContrNum, ContrDate, DpDate });
    }
  }
}
