import { distinctValues } from '@/core/utilities';
import { PaymentFormSettings } from '@/documents';
import type { DocumentSettings } from '@/documents';
import { SelectControlModel, SelectItem, TextAreaControlModel, TextControlModel } from '@/ui/forms';
import type { ControlModel } from '@/ui/forms';
import type { OrganizationModel } from '@/user';
import type { PaymentOrderModelBase } from '../orders';
import { isSoleTradersTax, payerLine } from './payer-line';
import type { Payment } from './payer-line';

/** The INN and KPP by which an order names its payer. */
export interface PayerRequisites {
  readonly Inn: string;
  readonly Kpp: string;
}

/** How the order names the company. The user has a say in it only where the settings allow. */
export class PayerFields {
  readonly line = new TextAreaControlModel('BankingInformationPayee', '', {
    label: 'Плательщик (8)',
    readonly: true,
  });
  readonly inn: TextControlModel;
  readonly kpp: TextControlModel;
  /** Stands in the place of `kpp` for a company that has several. */
  readonly kppList?: SelectControlModel;
  /** The company's own requisites, whomever the fields show. */
  readonly own: PayerRequisites;

  private readonly canEditKpp = PaymentFormSettings.Instance.Form.AllowEditOwnerKpp;
  /** What the form itself last wrote as the line. */
  private ownLine = '';
  private isForThirdParty = false;

  constructor(
    private readonly organization: OrganizationModel,
    private readonly docSettings: DocumentSettings,
    private readonly isBudget: boolean,
  ) {
    const { AdditionalKpp, INN, KPP } = organization;
    this.own = { Inn: INN, Kpp: this.toKpp(KPP) };
    this.inn = new TextControlModel('Inn', INN, { label: 'ИНН плательщика', readonly: true });
    this.kpp = new TextControlModel('Kpp', this.own.Kpp, {
      label: 'КПП плательщика',
      inputMode: 'numeric',
      maxLength: 9,
      readonly: !this.canEditKpp,
    });
    if (PaymentFormSettings.Instance.Form.AdditionalKpp && AdditionalKpp.length) {
      const items = distinctValues([KPP, ...AdditionalKpp].filter(Boolean).map(String)).map(toItem);
      this.kppList = new SelectControlModel('KppList', items[0], items, { label: 'КПП плательщика' });
    }
  }

  get controls(): ControlModel[] {
    return [this.line, this.inn, this.kppField];
  }

  get kppField(): ControlModel {
    return this.kppList ?? this.kpp;
  }

  /** The settings let the user say the KPP. */
  get isKppAsked(): boolean {
    return this.canEditKpp || !!this.kppList;
  }

  /** Writes the line that such a payment needs. What a sole trader made of it stays until another one is needed. */
  follow(payment: Payment): void {
    const line = payerLine(this.organization, this.docSettings, payment);
    // A line that isn't sent is not worth editing.
    const isEditable = isSoleTradersTax(payment) && !PaymentFormSettings.Instance.Form.EditFullNameDisabled;
    if (line !== this.ownLine || !isEditable) {
      this.line.prefill((this.ownLine = line));
    }
    this.line.setReadonly(!isEditable);
  }

  /** Shows the third party for whom the company pays; without one, the company again. */
  followThirdParty(thirdParty?: PayerRequisites): void {
    if (!thirdParty && !this.isForThirdParty) {
      return;
    }
    this.isForThirdParty = !!thirdParty;
    const { Inn, Kpp } = thirdParty ?? this.own;
    this.inn.prefill(Inn);
    this.kpp.prefill(Kpp);
    this.kpp.setReadonly(this.isForThirdParty || !this.canEditKpp);
    this.kppList?.prefill(thirdParty ? toItem(Kpp) : this.kppList.ListItems[0]);
    this.kppList?.setReadonly(this.isForThirdParty);
  }

  /** Takes what an order says of the company; one that names somebody else as its payer says nothing of it. */
  fill({ FullName, Inn, Kpp }: PaymentOrderModelBase): void {
    if (FullName && !this.line.Readonly) {
      this.line.prefill(FullName);
    }
    if (!Kpp || Inn !== this.own.Inn || this.isForThirdParty) {
      return;
    }
    const isKnown = [this.own.Kpp, ...this.organization.AdditionalKpp].includes(Kpp);
    if (isKnown || (this.canEditKpp && !this.kppList)) {
      this.kppField.prefill(this.toKpp(Kpp));
    }
  }

  write(order: PaymentOrderModelBase): void {
    order.FullName = this.line.CurrentValue ?? '';
    order.Inn = this.inn.CurrentValue ?? '';
    order.Kpp = this.toKpp(this.kppField.CurrentValue as string | null);
  }

  /** The budget wants a "0" where there is none. */
  private toKpp(kpp: string | null): string {
    return kpp && kpp !== '0' ? kpp : this.isBudget ? '0' : '';
  }
}

function toItem(kpp: string): SelectItem {
  return new SelectItem(kpp, kpp);
}
