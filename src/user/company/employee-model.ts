import { ServerModel } from '@/core/utilities';
import { ClientUserModel } from './client-user-model';

/** The person who is logged in. */
export class EmployeeModel extends ServerModel {
  readonly Surname = this.sent.text('surname');
  readonly Name = this.sent.text('name');
  readonly Patronymic = this.sent.text('patronymic');
  readonly FullName = this.sent.text('fullName') || this.createFullName();
  readonly PhoneNumber = this.sent.text('phoneNumber');
  readonly Email = this.sent.text('email');
  readonly EmployeePosition = this.sent.text('employeePosition');
  readonly EmployeeId = this.sent.text('employeeId');
  readonly ExtRef = this.sent.text('extRef');
  readonly Address = this.sent.text('address');
  readonly BirthDate = this.sent.text('birthDate');
  readonly BirthPlace = this.sent.text('birthPlace');
  readonly DocSer = this.sent.text('docSer');
  readonly DocNum = this.sent.text('docNum');
  readonly DocDate = this.sent.text('docDate');
  readonly DocOrgan = this.sent.text('docOrgan');
  readonly DocOrganCode = this.sent.text('docOrganCode');

  toUser(): ClientUserModel {
    return new ClientUserModel({
      id: 0,
      name: this.FullName,
      surname: this.Surname,
      firstname: this.Name,
      patronymic: this.Patronymic,
      email: this.Email,
      phone: this.PhoneNumber,
      unmaskedPhone: this.PhoneNumber,
      birstDate: this.BirthDate,
      birstPlace: this.BirthPlace,
      docSer: this.DocSer,
      docNum: this.DocNum,
      docDate: this.DocDate,
      docOrgan: this.DocOrgan,
      docOrganCode: this.DocOrganCode,
    });
  }

  private createFullName(): string {
    return this.Surname && this.Name
      ? [this.Surname, this.Name, this.Patronymic].filter(Boolean).join(' ')
      : '';
  }
}
