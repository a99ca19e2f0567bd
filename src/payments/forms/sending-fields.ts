import { signal } from '@angular/core';
import { DocumentSettings, PaymentFormSettings } from '@/documents';
import { SelectControlModel, SelectItem } from '@/ui/forms';
import type { ControlModel } from '@/ui/forms';
import type { DictionaryItem } from '@/user';
import { DocDateControlModel, UrgenttypeDef, createRevenueType, placeholderFor, toCodeItem } from '../orders';
import type { PaymentOrderModelBase } from '../orders';

export interface SendingChoices {
  readonly docSettings: DocumentSettings;
  readonly priorities: readonly DictionaryItem[];
  readonly sendTypes: readonly DictionaryItem[];
  readonly revenueTypes: readonly DictionaryItem[];
}

/** When and how the bank is to carry out the order. */
export class SendingFields {
  readonly date: DocDateControlModel;
  readonly type: SelectControlModel;
  readonly priority: SelectControlModel;
  readonly revenueType?: SelectControlModel;
  /** The order came with a day that is still to come. */
  readonly hasOwnDate = signal(false);
  /** The order came with another type than the usual one, which may cost more. */
  readonly hasOwnType = signal(false);

  constructor({ docSettings, priorities, sendTypes, revenueTypes }: SendingChoices) {
    const { SendTypesDef } = PaymentFormSettings.Instance.Form;
    const types = sendTypes.map(({ Value, Caption }) => new SelectItem(Value, Caption));
    this.date = new DocDateControlModel(docSettings);
    this.type = new SelectControlModel('Sendtype', SendTypesDef, types, {
      label: 'Вид платежа',
      placeholder: placeholderFor(sendTypes),
    });
    this.priority = new SelectControlModel('Urgenttype', null, priorities.map(toCodeItem), {
      label: 'Очередность:',
      required: true,
    });
    this.priority.prefillCode(UrgenttypeDef);
    this.revenueType = createRevenueType(revenueTypes);
  }

  get controls(): ControlModel[] {
    return [this.date, this.type, this.priority, ...(this.revenueType ? [this.revenueType] : [])];
  }

  get isUrgent(): boolean {
    return this.type.CurrentValue === '4';
  }

  /** The bank sends the order after the end of its day. */
  get isExtendedDay(): boolean {
    return this.type.CurrentValue === 'L';
  }

  fill({ DocDate, Sendtype, Urgenttype, RevenueTypeCode }: PaymentOrderModelBase): void {
    this.date.fill(this.date.Visible ? DocDate : undefined);
    this.hasOwnDate.set(this.date.isDeferred);
    this.type.prefillCode(Sendtype);
    this.hasOwnType.set(!!Sendtype && Sendtype !== PaymentFormSettings.Instance.Form.SendTypesDef);
    this.priority.prefillCode(Urgenttype);
    this.revenueType?.prefillCode(RevenueTypeCode);
  }

  write(order: PaymentOrderModelBase): void {
    const read = (field?: SelectControlModel) => (field?.CurrentValue as string | null) ?? undefined;
    order.DocDate = this.date.CurrentValue ?? new Date();
    order.Sendtype = read(this.type) ?? order.Sendtype;
    order.Urgenttype = read(this.priority) ?? order.Urgenttype;
    order.RevenueTypeCode = read(this.revenueType);
  }
}
