import { DictionaryItem } from '@/user';
import { CountryField, amountField, dateField, required, textField } from '../forms/fields';
import { LineForm } from '../forms/line-form';
import { LoanPaymentTerms, NonResidentModel } from './contract-registration-model';

export class NonResidentLineForm extends LineForm<NonResidentModel> {
  readonly name = textField('NonResidentName', 'Наименование', required);
  readonly country = new CountryField('CountryCode', 'Страна', required);

  constructor(countries: readonly DictionaryItem[]) {
    super(() => new NonResidentModel());
    this.country.offer(countries);
  }

  protected override getControls() {
    return [this.name, this.country];
  }
}

export class PaymentReturnLineForm extends LineForm<LoanPaymentTerms> {
  readonly debt = amountField('PayDebtAmount', 'Сумма (основной долг)', { required: true, minValue: 1 });
  readonly interest = amountField('PayPercAmount', 'Сумма (проц. плата)');

  constructor() {
    super(() => new LoanPaymentTerms());
  }

  protected override getControls() {
    return [
      dateField('PayDebtDate', 'Дата (основной долг)', required),
      this.debt,
      dateField('PayPercDate', 'Дата (проц. плата)'),
      this.interest,
      textField('SpecConditions', 'Описание особых условий'),
    ];
  }
}
