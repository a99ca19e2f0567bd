import { DocumentFormModelBase } from '@/documents';
import {
  AmountControlModel,
  AppValidators,
  CheckboxControlModel,
  PhoneControlModel,
  TextControlModel,
} from '@/ui/forms';
import { ActionButtonModel } from '@/ui/kit';
import { CreditOpenApplicationModel } from './credit-open-application-model';
import type { CreditProgramModel } from './credit-program-model';

/** The fields of a request for a credit of one program. */
export class CreditRequestFormModel extends DocumentFormModelBase<CreditOpenApplicationModel> {
  readonly amount = new AmountControlModel('Amount', '', {
    required: true,
    label: 'Хочу взять',
    currency: 'RUB',
  });
  readonly period = new TextControlModel('CreditPeriod', '', {
    required: true,
    label: 'Количество месяцев',
    inputMode: 'numeric',
    regexpReplaceMask: /\D/g,
  });
  readonly purpose = new TextControlModel('CreditPurpose', '', { label: 'Цель', showLabel: false });
  readonly phone = new PhoneControlModel('Phone', '', {
    required: true,
    label: 'Номер телефона',
    customValidators: [AppValidators.validatePhone(true)],
  });
  /** Only where the bank asks for an agreement. */
  readonly agreement?: CheckboxControlModel;

  constructor(
    readonly creditProduct: CreditProgramModel,
    agreeRulesText: string,
  ) {
    super('request_open_credit_velk', 'qorsaul', () => new CreditOpenApplicationModel());
    if (agreeRulesText) {
      this.agreement = new CheckboxControlModel('AgreeRules', false, {
        label: agreeRulesText,
        requiredTrue: true,
        showLabelInMessageError: false,
      });
    }
    this.ButtonModels = [new ActionButtonModel('save_and_sign', 'Отправить заявку', 10)];
    this.initialize();
  }

  protected override getControls() {
    return [this.amount, this.period, this.purpose, this.phone, ...(this.agreement ? [this.agreement] : [])];
  }

  protected override updateModel(request: CreditOpenApplicationModel): void {
    request.Amount = this.amount.getValue();
    request.CreditPeriod = this.period.getValue() ?? '';
    request.CreditPurpose = this.purpose.getValue() ?? '';
    request.Other = this.phone.getValue() ?? '';
    request.CreditProductType = this.creditProduct.Code;
    request.AgreeRules = !!this.agreement?.getValue();
  }
}
