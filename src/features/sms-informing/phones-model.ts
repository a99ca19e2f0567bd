import { computed, signal } from '@angular/core';
import { createInformPhoneControl, maxInformPhones, normalizePhone } from '@/requests';
import type { TextControlModel } from '@/ui/forms';

export interface SmsInformPhoneItem {
  /** The number that the bank has; empty in a row that the user added. */
  readonly initPhone: string;
  readonly phoneControl: TextControlModel;
}

/** The phones of one account while the user changes them: either one stored number is edited, or new ones are added. */
export class SmsInformPhonesModel {
  private readonly rows = signal<readonly SmsInformPhoneItem[]>([]);
  private readonly editedRow = signal<SmsInformPhoneItem | undefined>(undefined);

  readonly Phones = this.rows.asReadonly();
  readonly edited = this.editedRow.asReadonly();
  readonly isAdding = computed(() => this.rows().some(({ initPhone }) => !initPhone));
  readonly canAdd = computed(() => this.rows().length < maxInformPhones);
  /** All that is being typed is a phone number. */
  readonly editFormIsReady = computed(() =>
    this.rows().every((row) => !this.isOpen(row) || !row.phoneControl.Control.state().errors),
  );

  constructor(phones: readonly string[]) {
    this.record(phones);
  }

  /** Takes these phones for the ones that the bank has from now on. */
  record(phones: readonly string[]): void {
    this.editedRow.set(undefined);
    this.rows.set(phones.map(normalizePhone).filter(Boolean).map(createRow));
  }

  /** Opens a stored number for typing, or none. What was typed into another is given up. */
  edit(row?: SmsInformPhoneItem): void {
    const former = this.editedRow();
    former?.phoneControl.setValue(former.initPhone);
    former?.phoneControl.setReadonly(true);
    row?.phoneControl.setReadonly(false);
    this.editedRow.set(row);
  }

  addNewPhone(): void {
    this.edit();
    this.rows.update((rows) => [...rows, createRow('')]);
  }

  deletePhone(row: SmsInformPhoneItem): void {
    if (row === this.editedRow()) {
      this.edit();
    }
    this.rows.update((rows) => rows.filter((other) => other !== row));
  }

  dropNewPhones(): void {
    this.rows.update((rows) => rows.filter(({ initPhone }) => initPhone));
  }

  /** The list as the user wants it. */
  typedNumbers(): string[] {
    return this.rows().map((row) =>
      this.isOpen(row) ? normalizePhone(row.phoneControl.getValue()) : row.initPhone,
    );
  }

  /** The bank's numbers, whatever is being typed. */
  recordedNumbers(except?: SmsInformPhoneItem): string[] {
    return this.rows()
      .filter((row) => row !== except && row.initPhone)
      .map(({ initPhone }) => initPhone);
  }

  private isOpen(row: SmsInformPhoneItem): boolean {
    return !row.initPhone || row === this.editedRow();
  }
}

function createRow(initPhone: string): SmsInformPhoneItem {
  return { initPhone, phoneControl: createInformPhoneControl('Phone', initPhone) };
}
