import { CurrencyContractModel, CurrencyControlSettings } from '@/payments/contracts';
import { AutocompleteControlModel, SelectItem } from '@/ui/forms';
import { DictionaryItem } from '@/user';
import { ContractChoice } from '../forms/contract-choice';
import { requireIf, showIf } from '../forms/field-values';
import {
  CurrencyField,
  amountField,
  boxField,
  dateField,
  required,
  requiredSum,
  selectField,
  textField,
  toCodeItems,
} from '../forms/fields';
import { LineForm } from '../forms/line-form';
import { DealMode, DealOperationModel } from './currency-operation-info-model';

export interface DealChoices {
  /** Without a list the user types the contract's unique number. */
  readonly dealPass?: readonly CurrencyContractModel[];
  readonly payDirections: readonly DictionaryItem[];
  readonly operCodes: readonly DictionaryItem[];
  readonly currencies: readonly DictionaryItem[];
}

/** One payment of the certificate. */
export class DealOperationFormModel extends LineForm<DealOperationModel> {
  readonly direction = selectField('PayDirection', 'Признак платежа', required);
  readonly code = new AutocompleteControlModel('OperCode', '', [], {
    label: 'Код валютной операции',
    required: true,
    searchInDescription: true,
  });
  readonly currency = new CurrencyField('PayCurrCode', 'Валюта операции', required);
  readonly amount = amountField('Amount', 'Сумма операции', requiredSum);
  readonly isMultiCurrency = boxField('IsMultiCurr', 'Валюта документа не соответствует валюте контракта');
  readonly contractCurrency = new CurrencyField('PsCurrCode', 'Валюта контракта', required);
  readonly contractAmount = amountField('PsAmountCurr', 'Сумма в валюте контракта', requiredSum);
  readonly expectDate = dateField('ExpectDate', 'Ожидаемый срок');
  readonly contract = new ContractChoice(
    textField('ContrNumber', 'Номер контракта', required),
    dateField('ContrDate', 'Дата контракта', required),
  );

  private readonly hasContractList: boolean;

  constructor({ dealPass, payDirections, operCodes, currencies }: DealChoices) {
    super(() => new DealOperationModel());
    this.direction.ListItems = payDirections.map(
      ({ Direction, Caption }) => new SelectItem(Direction, Caption),
    );
    this.code.items = toCodeItems(operCodes);
    this.currency.offer(currencies);
    this.contractCurrency.offer(currencies);
    this.hasContractList = !!dealPass;
    if (dealPass) {
      this.contract.offer(dealPass);
    }
    this.contract.isOwn.ValueChanges.subscribe(() => this.contract.listed.resetValue({ emitEvent: false }));
    this.showExpectDateFor(undefined);
  }

  protected override getControls() {
    return [
      textField('DocNumber', '№ документа', required),
      dateField('OperDate', 'Дата операции', { required: true, maxDate: () => new Date() }),
      this.direction,
      dateField('TransDate', 'Дата уведомления', required),
      ...[
        this.code,
        this.currency,
        this.amount,
        this.isMultiCurrency,
        this.contractCurrency,
        this.contractAmount,
      ],
      this.expectDate,
      dateField('DateRefundPrepayment', 'Срок возврата аванса'),
      ...this.contract.fields,
      textField('Remark', 'Примечание'),
    ];
  }

  protected override applyRules(): void {
    this.contract.applyRules();
    showIf(this.isMultiCurrency.CurrentValue, this.contractCurrency, this.contractAmount);
    this.currency.applyTo(this.amount);
    this.contractCurrency.applyTo(this.contractAmount);
    if (this.hasContractList && this.code.CurrentValue) {
      this.showExpectDateFor(this.code.CurrentValue);
      requireIf(!!this.contract.DpNum, this.expectDate);
    }
  }

  protected override restore({ PsAmountCurr, OperCode, DealMode: mode, PsNumber }: DealOperationModel): void {
    this.isMultiCurrency.setSilently(!!PsAmountCurr);
    this.showExpectDateFor(OperCode);
    this.contract.isOwn.setSilently(mode === DealMode.own);
    if (PsNumber && mode !== DealMode.own) {
      this.contract.choose(PsNumber);
    }
  }

  protected override updateModel(operation: DealOperationModel): void {
    super.updateModel(operation);
    operation.DealMode = this.contract.isOwn.CurrentValue ? DealMode.own : DealMode.registered;
    operation.PsNumber = this.contract.DpNum;
  }

  /** Only prepayments have an expected date. Unless the settings list their codes, any operation may be one. */
  private showExpectDateFor(code?: string): void {
    const { PrePaymantCodes } = CurrencyControlSettings.Instance.CurrencyControlOptions;
    showIf(PrePaymantCodes?.includes(code ?? '') ?? true, this.expectDate);
  }
}
