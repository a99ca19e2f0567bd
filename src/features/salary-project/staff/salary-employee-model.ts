import { ServerModel } from '@/core/utilities';
import { getFullName } from '../models/salary-line-model-base';

/** An employee as the personnel records of the salary project have them. */
export class SalaryEmployeeModel extends ServerModel {
  readonly Id = this.sent.text('id');
  readonly AccNumber = this.sent.text('accNumber');
  readonly CardNumber = this.sent.text('cardNumber');
  readonly Surname = this.sent.text('surname');
  readonly Name = this.sent.text('name');
  readonly PatronymicName = this.sent.text('patronymicName');
  readonly BirthDate = this.sent.date('birthDate');
  readonly HiringDate = this.sent.date('hiringDate');
  readonly TerminationDate = this.sent.date('termination_date');
  readonly PersonnelNumber = this.sent.text('personnelNumber');
  readonly ProjectCode = this.sent.text('projectCode');
  readonly Status = this.sent.text('status');
  readonly IsFired = this.Status === 'inactive';

  getFullName(): string {
    return getFullName(this.Surname, this.Name, this.PatronymicName);
  }
}
