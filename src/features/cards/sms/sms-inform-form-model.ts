import { signal } from '@angular/core';
import type { AccountModel, CardModel, ProductSelectItem } from '@/products';
import {
  ParamValue,
  SmsInformOperation,
  createInformPhoneControl,
  maxInformPhones,
  normalizePhone,
} from '@/requests';
import {
  CheckboxControlModel,
  FormManagerBase,
  SelectProductControlModel,
  TextControlModel,
} from '@/ui/forms';

export interface PhoneRow {
  readonly Control: TextControlModel;
  /** As the bank keeps it; a new row has none. */
  readonly Phone?: string;
}

type FeeAccount = ProductSelectItem<AccountModel>;

/** The phones that get SMS about a card, and the account that pays for it. It words the requests that change them. */
export class SmsInformFormModel extends FormManagerBase {
  readonly feeAccount = new SelectProductControlModel<FeeAccount>('AccComission', null, [], {
    label: 'Счет списания комиссии',
    placeholder: 'Выберите счёт',
    required: true,
  });
  readonly usesCurrentAccount = new CheckboxControlModel('isUseCurrentAccountNumber', true);

  private readonly rows = signal<readonly PhoneRow[]>([]);
  private readonly editedRow = signal<PhoneRow | undefined>(undefined);
  private readonly stored: readonly string[];
  private rowsMade = 0;

  constructor(
    private readonly card: Pick<CardModel, 'CardNumber' | 'IsSmsInformOn' | 'SmsInformPhones'>,
    feeAccounts: readonly FeeAccount[],
  ) {
    super();
    this.stored = card.IsSmsInformOn ? card.SmsInformPhones.filter(Boolean).map(String) : [];
    this.feeAccount.ListItems = feeAccounts;
    this.usesCurrentAccount.setEnableState(feeAccounts.length !== 1);
    this.initialize();
    this.reset();
  }

  get PhoneControls(): readonly PhoneRow[] {
    return this.rows();
  }

  /** The stored phone that is being changed. */
  get edited(): PhoneRow | undefined {
    return this.editedRow();
  }

  get isAddMode(): boolean {
    return this.rows().length > this.stored.length;
  }

  get canAddPhone(): boolean {
    return this.rows().length < maxInformPhones;
  }

  /**
   * Whether the choice of the account shows: also while there is none, so that the user sees why nothing can be sent.
   */
  get showSelectAcc(): boolean {
    return !this.usesCurrentAccount.getValue() || !this.feeAccount.CurrentValue;
  }

  /** The typed phones that the bank doesn't have yet, each once. */
  get PhoneNew(): string[] {
    const known = this.stored.map(normalizePhone);
    const typed = this.rows().map(({ Control }) => Control.getValue() ?? '');
    return [...new Set(typed)].filter((phone) => !known.includes(phone));
  }

  /** Back to what the bank has; a card without informing starts with an empty row. */
  override reset(): void {
    this.feeAccount.prefill(this.feeAccount.ListItems.at(0));
    this.usesCurrentAccount.prefill(true);
    this.setRows(
      this.card.IsSmsInformOn ? this.stored.map((phone) => this.createRow(phone)) : [this.createRow()],
    );
  }

  addPhoneControl(): void {
    if (this.canAddPhone) {
      this.setRows([...this.rows(), this.createRow()]);
    }
  }

  /** While phones are added, stored ones stay; so does the only row. */
  canRemove({ Phone }: PhoneRow): boolean {
    return Phone ? !this.isAddMode : this.rows().length > 1;
  }

  removePhoneControl(row: PhoneRow): void {
    this.setRows(this.rows().filter((other) => other !== row));
  }

  /** Opens a stored phone for typing, or none. All others show again what the bank has. */
  toggleEditMode(edited?: PhoneRow): void {
    this.editedRow.set(edited);
    for (const row of this.rows().filter(({ Phone }) => Phone)) {
      row.Control.prefill(normalizePhone(row.Phone));
      row.Control.setReadonly(row !== edited);
    }
    this.checkValid();
  }

  /** Switches the informing on, or adds phones to it. */
  toAdding(): ParamValue[] {
    const account = this.feeAccount.CurrentValue;
    return [...this.common(SmsInformOperation.ADD, account), { key: 'PhoneNew', value: this.PhoneNew }];
  }

  toSwitchingOff(): ParamValue[] {
    return [...this.common(SmsInformOperation.DEL), { key: 'PhoneOld', value: [...this.stored] }];
  }

  toChanging({ Phone = '', Control }: PhoneRow): ParamValue[] {
    return [
      { key: 'PhoneOld', value: [Phone] },
      ...this.common(SmsInformOperation.EDIT),
      { key: 'PhoneNew', value: [Control.getValue() ?? ''] },
    ];
  }

  toRemoving({ Phone = '' }: PhoneRow): ParamValue[] {
    return [{ key: 'PhoneOld', value: [Phone] }, ...this.common(SmsInformOperation.DEL)];
  }

  protected override getControls() {
    return [this.feeAccount, this.usesCurrentAccount];
  }

  /** Only while phones are added does the account have a field. */
  private common(
    operation: SmsInformOperation,
    account: FeeAccount | null | undefined = this.feeAccount.ListItems.at(0),
  ): ParamValue[] {
    return [
      { key: 'AccComission', value: account?.Number ?? '' },
      { key: 'CardNumber', value: this.card.CardNumber },
      { key: 'Operation', value: operation },
    ];
  }

  private createRow(Phone?: string): PhoneRow {
    return { Phone, Control: createInformPhoneControl(`Phone_${++this.rowsMade}`, Phone) };
  }

  private setRows(rows: readonly PhoneRow[]): void {
    this.rows().forEach(({ Control }) => this.removeControl(Control.Name));
    this.rows.set(rows);
    rows.forEach(({ Control }, index) => {
      Control.replaceOptions({ label: index ? `Номер телефона ${index + 1}` : 'Номер телефона' });
      this.addControl(Control);
    });
    this.toggleEditMode();
  }
}
