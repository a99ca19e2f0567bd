import { DateUtils, capitalizeFirst } from '@/core/utilities';
import { SignStatus, getMergedStatusCaption, getMergedStatusCssClass, withSending } from '@/documents';
import type { PayrollDocumentModel } from '../models/payroll-document-model';
import { SalaryActionModel } from '../models/salary-action-model';

/** A payroll as lists and pages show it. */
export class PayrollItemModel {
  readonly Currency = 'RUR';
  readonly Id: string;
  readonly Number: string;
  readonly FormattedDate: string;
  readonly StatusCaption: string;
  readonly StatusClassCss: string;
  readonly EmployeesCount: number;
  readonly SalarySum: number;
  readonly Actions: readonly SalaryActionModel[];
  /** What the user has come for when the payroll waits: signing or sending it. */
  readonly MainAction?: SalaryActionModel;

  constructor(readonly Model: PayrollDocumentModel) {
    this.Id = Model.Id ?? '';
    this.Number = Model.DocNumber ?? '';
    this.FormattedDate = DateUtils.toShortDate(Model.DocDate);
    this.StatusCaption = capitalizeFirst(getMergedStatusCaption(Model.Status));
    this.StatusClassCss = getMergedStatusCssClass(Model.Status);
    this.EmployeesCount = Model.Lines.length;
    this.SalarySum = Model.Amount || Model.getAmount();
    const allowed = Model.getAvailableActions();
    this.Actions = SalaryActionModel.prepareDataWithFilter(Model.Actions, allowed);
    // The bank offers a second signer only to sign.
    this.MainAction = SalaryActionModel.prepareDataWithFilter(Model.Actions.map(withSending), allowed).find(
      ({ Action }) => Action === 'sign_and_send' || Action === 'send',
    );
  }

  /** Ends the words "Зарплатная ведомость". */
  get StatusTitle(): string {
    if (!this.Model.Status) {
      return 'создана';
    }
    return this.IsUnsent ? 'сохранена' : 'отправлена в банк';
  }

  get AwaitsSignature(): boolean {
    return this.IsUnsent && this.Model.Status?.SignStatus !== SignStatus.signed;
  }

  get IsDeclined(): boolean {
    return (
      !!this.Model.Status?.IsDeclined || ['отклонен', 'отказан'].includes(this.StatusCaption.toLowerCase())
    );
  }

  get IsUnsent(): boolean {
    return ['new', 'imported', 'draft'].includes(this.Model.Status?.Status ?? '');
  }

  /** The employees get nothing before the company has paid the sum. */
  get AwaitsPayment(): boolean {
    return this.Actions.some(({ Action }) => Action === 'create_transfer');
  }
}
