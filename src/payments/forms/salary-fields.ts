import { PaymentFormSettings } from '@/documents';
import { SelectControlModel, SelectItem } from '@/ui/forms';
import type { OrganizationModel } from '@/user';
import { salaryKinds, salaryPriority, salaryPurpose } from '../own-accounts/transfer-purpose';
import type { PurposeFields } from './purpose-fields';

const [wages] = salaryKinds;

/** Writes the purpose and the priority of a payment to the staff. */
export class SalaryFields {
  /** No page draws it. */
  readonly kind?: SelectControlModel;

  constructor(
    private readonly organization: OrganizationModel,
    private readonly purpose: PurposeFields,
    private readonly priority: SelectControlModel,
  ) {
    if (PaymentFormSettings.Instance.Form.UseSalaryPayments) {
      const items = salaryKinds.map((kind) => new SelectItem(kind, kind));
      this.kind = new SelectControlModel('SalaryPaymentType', null, items, { label: 'Вид платежа' });
      this.kind.ValueChanges.subscribe((kind) => kind && this.describe(kind as string, '\n'));
    }
  }

  /** `separator` stands before the contract of the salary project, if the company has one. */
  describe(kind: string = wages, separator = ' '): void {
    const { PaymentContractDate: date, PaymentContractNumber: number } = this.organization;
    const contract = number && date ? `${separator}договор ${number} от ${date}` : '';
    this.purpose.replaceText(salaryPurpose(kind) + contract);
    if (kind === wages) {
      this.priority.prefillCode(salaryPriority);
    }
  }
}
