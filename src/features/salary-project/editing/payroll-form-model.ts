import { computed, signal } from '@angular/core';
import { DocumentFormModelBase } from '@/documents';
import type { FormOptions } from '@/ui/forms';
import type { TaxCodes } from '../lines/payroll-line-form-model';
import { ListSearchFilterModel } from '../models/list-search-filter-model';
import { PayrollDocumentModel } from '../models/payroll-document-model';
import { PayrollLineModel } from '../models/payroll-line-model';
import { sumAmounts } from '../models/salary-line-model-base';
import { PayrollEntry } from './payroll-entry';
import { PayrollReceiverFields, ReceiverSetup } from './payroll-receiver-fields';

export interface PayrollSetup extends FormOptions, ReceiverSetup, TaxCodes {
  readonly userName: string;
}

/** A payroll as it is being written. Its count and sum are of the very lines that go to the bank, found or not. */
export class PayrollFormModel extends DocumentFormModelBase<PayrollDocumentModel> {
  readonly Currency = 'RUR';
  readonly FilterModel = new ListSearchFilterModel();
  override readonly place = 'в зарплатном проекте';
  readonly receiver = new PayrollReceiverFields();
  codes: TaxCodes = { revenueTypes: [], codes2Ndfl: [] };
  /** The first line that was wrong when a button was pressed. */
  readonly faultyEntry = signal<PayrollEntry | undefined>(undefined);

  private readonly entries = signal<readonly PayrollEntry[]>([]);
  private readonly countError = computed(() => this.entries().filter((entry) => !entry.isValid()).length);
  private userName = '';

  /** The lines that the search finds. */
  readonly Lines = computed(() =>
    this.entries().filter((entry) => this.FilterModel.finds(entry.line().FullName)),
  );
  readonly Count = computed(() => this.entries().length);
  readonly Amount = computed(() => sumAmounts(this.entries().map((entry) => entry.line())));
  readonly ErrorMessage = computed(() =>
    this.countError() ? `Найдено ошибок в документе: ${this.countError()}` : '',
  );

  constructor() {
    super('payroll', 'qorsaul_zp', () => new PayrollDocumentModel());
    this.setButtonModel(['save_and_sign', 'only_save']);
  }

  override get Valid(): boolean {
    return super.Valid && this.Count() > 0 && this.countError() === 0;
  }

  override initialize(setup: PayrollSetup): void {
    this.codes = setup;
    this.userName = setup.userName;
    this.receiver.initialize(setup);
    super.initialize(setup);
  }

  override fromModel(payroll: PayrollDocumentModel): void {
    super.fromModel(payroll);
    this.entries.set([]);
    this.appendLines(payroll.Lines);
    this.receiver.fromModel(payroll);
    this.checkValid();
  }

  appendLines(lines: readonly PayrollLineModel[]): void {
    this.entries.update((entries) => [...entries, ...lines.map((line) => new PayrollEntry(line))]);
  }

  /** Of an employee a new line takes only the name and the number that is paid. */
  appendEmployees(employees: readonly PayrollLineModel[]): void {
    this.appendLines(
      employees.map(({ FullName, AccNumber, CardNumber }) =>
        new PayrollLineModel().with(AccNumber ? { FullName, AccNumber } : { FullName, CardNumber }),
      ),
    );
    if (employees.length > 0) {
      this.Form.markAsDirty();
    }
  }

  removeLine(entry: PayrollEntry): void {
    this.entries.update((entries) => entries.filter((other) => other !== entry));
    this.Form.markAsDirty();
  }

  /** What is wrong may stand in a line that the search hides. */
  override markAsTouched(): void {
    super.markAsTouched();
    const faulty = this.entries().filter((entry) => !entry.isValid());
    if (faulty.length) {
      this.FilterModel.resetFilter();
      this.faultyEntry.set(faulty[0]);
      faulty.forEach(({ amount }) => amount.Control.markAsTouched());
    }
  }

  protected override getControls() {
    return this.receiver.controls;
  }

  /** Neither number nor date is sent: the bank gives them to a new payroll, and keeps those of a saved one. */
  protected override updateModel(payroll: PayrollDocumentModel): void {
    payroll.Lines = this.entries().map((entry) => entry.line().with({ Id: undefined }));
    payroll.UserName = this.userName;
    this.receiver.updateModel(payroll);
  }
}
