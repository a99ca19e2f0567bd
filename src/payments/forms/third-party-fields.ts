import { PaymentFormSettings } from '@/documents';
import { AppValidators, CheckboxControlModel, TextAreaControlModel, TextControlModel } from '@/ui/forms';
import type { ControlModel, TextAreaPrefillControlModel } from '@/ui/forms';
import type { PaymentOrderModelBase } from '../orders';
import { readName } from '../payees/forms/name-control';
import type { PayerRequisites } from './payer-fields';
import { thirdPartyInnOptions, thirdPartyKppOptions } from './third-party-rules';

/** "7702001884//770201001//Петров Петр//", with which such a purpose begins: who pays, and for whom. */
const beginning = /^(?:\d{5}|\d{10}|\d{12}|0)\/\/(?:[\dA-Z]{9}|0)\/\/(.+?)\/\//s;

const hasLetter = /[a-zа-яё]/i;

/**
 * Lets the company pay what somebody else owes to the budget. The order then names the third party as its payer, and
 * its purpose begins with the company.
 */
export class ThirdPartyFields {
  readonly enabled = new CheckboxControlModel('ThirdPartyEnabled', false, {
    label: 'Оплата за третье лицо',
    showMessage: false,
  });
  readonly name = new TextAreaControlModel('ThirdPartyPayee', '', {
    label: 'Наименование третьего лица',
    placeholder: PaymentFormSettings.Instance.Form.ThirdPartyPayeeControlPlaceholder,
    hint: 'Наименование должно быть не длиннее 160 символов',
    required: true,
    regexp: hasLetter,
    customValidators: [AppValidators.minMaxLength(0, 160)],
  });
  readonly inn = new TextControlModel('ThirdPartyInn', '', thirdPartyInnOptions());
  readonly kpp = new TextControlModel('ThirdPartyKpp', '', thirdPartyKppOptions());

  private stat?: string | null;

  constructor(
    private readonly purpose: TextAreaPrefillControlModel,
    private readonly company: PayerRequisites,
  ) {
    this.toggle(false);
    this.enabled.ValueChanges.subscribe((enabled) => this.toggle(enabled));
    this.name.ValueChanges.subscribe(() => this.beginPurpose());
    this.inn.ValueChanges.subscribe((inn) => this.kpp.updateOptions(thirdPartyKppOptions(this.stat, inn)));
  }

  get controls(): ControlModel[] {
    return [this.enabled, this.name, this.inn, this.kpp];
  }

  /** Whom the order names as its payer in the place of the company. */
  get requisites(): PayerRequisites | undefined {
    return this.enabled.CurrentValue
      ? { Inn: this.inn.CurrentValue ?? '', Kpp: this.kpp.CurrentValue || '0' }
      : undefined;
  }

  /** Asks for the INN and KPP that go with the payer's status. */
  followStat(stat?: string | null): void {
    this.stat = stat;
    this.inn.updateOptions(thirdPartyInnOptions(stat));
    this.kpp.updateOptions(thirdPartyKppOptions(stat, this.inn.CurrentValue));
  }

  fill(order: PaymentOrderModelBase): void {
    this.enabled.prefill(isForThirdParty(order));
    if (isForThirdParty(order)) {
      this.name.prefill(readThirdParty(order.Description));
      this.inn.prefill(order.Inn);
      this.kpp.prefill(order.Kpp);
    }
  }

  write(order: PaymentOrderModelBase): void {
    order.ThirdPartyEnabled = order.PayNalogCorr = this.enabled.CurrentValue;
  }

  /** Hidden fields mustn't keep the order from being sent. */
  private toggle(enabled: boolean): void {
    [this.name, this.inn, this.kpp].forEach((field) => field.setEnableState(enabled));
    this.beginPurpose();
  }

  private beginPurpose(): void {
    const { Inn, Kpp } = this.company;
    const name = this.enabled.CurrentValue && readName(this.name.CurrentValue).replace(/[«»]/g, '"');
    this.purpose.PrefillPart = Inn && Kpp && name ? `${Inn}//${Kpp}//${name}//` : '';
  }
}

function readThirdParty(purpose = ''): string {
  return beginning.exec(purpose)?.[1] ?? '';
}

/** The bank marks such an order in either way. */
export function isForThirdParty({ ThirdPartyEnabled, PayNalogCorr }: PaymentOrderModelBase): boolean {
  return ThirdPartyEnabled || PayNalogCorr;
}

/** The purpose as the user wrote it. */
export function withoutThirdParty(order: PaymentOrderModelBase): string {
  const { Description = '' } = order;
  return isForThirdParty(order) ? Description.replace(beginning, '') : Description;
}
