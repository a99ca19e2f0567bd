import { AutocompleteControlModel, SelectItem } from '@/ui/forms';
import { DictionaryItem } from '@/user';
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
import { InqConfEntriesModel } from '../service/inq-conf-entries-model';
import { ConfirmingDocumentLineModel } from './confirming-documents-info-model';

export interface ConfirmingChoices {
  readonly entries: InqConfEntriesModel;
  readonly countries: readonly DictionaryItem[];
  readonly currencies: readonly DictionaryItem[];
}

/** What is delivered to a non-resident with one of these documents and paid later needs the day when it is to be paid. */
const deferredPayment = { sign: '2', kinds: ['01_3', '02_3', '03_3', '04_3', '15_3'] };

/** One document of the certificate. */
export class ConfirmingDocumentLineFormModel extends LineForm<ConfirmingDocumentLineModel> {
  readonly isCorrection = boxField('Fcorrection', 'Признак корректировки');
  readonly correctedLine = textField('Num', '№ строки справки', {
    required: true,
    inputMode: 'numeric',
    regexpReplaceMask: /\D/g,
    regexp: /^[1-9]\d*$/,
  });
  readonly correctedDate = dateField('CorrectDocdate', 'Дата корректируемой СПД');
  readonly kind = selectField('DocCode', 'Код вида документа', required);
  readonly delivery = selectField('Fdelivery', 'Признак поставки', { isAllowClear: true });
  readonly expectDate = dateField('ExpectDate', 'Ожидаемый срок');
  readonly country = new AutocompleteControlModel('CountryCode', '', [], {
    label: 'Код страны грузоотправителя/грузополучателя',
    allowInput: false,
    searchInDescription: true,
  });
  readonly currency = new CurrencyField('CurrCode1', 'Валюта документа', required);
  readonly amounts = [
    amountField('AmountCurrency1', 'Сумма в валюте документа', requiredSum),
    amountField('AmountCurrency3', 'По признаку 2 или 3'),
  ];
  readonly isMultiCurrency = boxField('IsMultiCurr', 'Валюта документа не совпадает с валютой контракта');
  readonly contractCurrency = new CurrencyField('CurrCode2', 'Валюта контракта', required);
  readonly contractAmounts = [
    amountField('AmountCurrency2', 'Сумма в валюте контракта', requiredSum),
    amountField('AmountCurrency4', 'По признаку 2 или 3'),
  ];

  constructor({ entries, countries, currencies }: ConfirmingChoices) {
    super(() => new ConfirmingDocumentLineModel());
    this.kind.ListItems = toCodeItems(entries.ConfDocTypes);
    this.delivery.ListItems = toCodeItems(entries.DeliveryTypes);
    this.country.items = countries.map(({ Code, Name }) => new SelectItem(Code, Code, Name));
    this.currency.offer(currencies);
    this.contractCurrency.offer(currencies);
  }

  protected override getControls() {
    return [
      ...[this.isCorrection, this.correctedLine, this.correctedDate],
      textField('DocNumber', '№ документа', required),
      dateField('DocDate', 'Дата документа'),
      ...[this.kind, this.delivery, this.expectDate, this.country, this.currency, ...this.amounts],
      ...[this.isMultiCurrency, this.contractCurrency, ...this.contractAmounts],
      textField('Remark', 'Примечание'),
    ];
  }

  protected override applyRules(): void {
    showIf(this.isCorrection.CurrentValue, this.correctedLine, this.correctedDate);
    showIf(this.isMultiCurrency.CurrentValue, this.contractCurrency, ...this.contractAmounts);
    this.currency.applyTo(...this.amounts);
    this.contractCurrency.applyTo(...this.contractAmounts);
    const { sign, kinds } = deferredPayment;
    requireIf(
      this.delivery.CurrentValue === sign && kinds.includes(this.kind.CurrentValue as string),
      this.expectDate,
    );
  }

  protected override restore({ AmountCurrency2, CurrCode2, Fcorrection }: ConfirmingDocumentLineModel): void {
    this.isMultiCurrency.setSilently(!!AmountCurrency2 && !!CurrCode2);
    if (!Fcorrection) {
      // Its number was only its place in the certificate.
      this.correctedLine.resetValue({ emitEvent: false });
    }
  }
}
