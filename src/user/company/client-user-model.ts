import { ServerModel } from '@/core/utilities';

export enum Gender {
  Unknown = -1,
  Man,
  Woman,
}

const genders: Readonly<Record<string, Gender | undefined>> = { '0': Gender.Man, '1': Gender.Woman };

/** The user as pages show them. */
export class ClientUserModel extends ServerModel {
  readonly Id = this.sent.text('id');
  /** Surname, name and patronymic, as the bank joins them. */
  readonly FIO = this.sent.text('name');
  readonly Fullname = this.sent.text('fullname');
  readonly Surname = this.sent.text('surname');
  readonly Firstname = this.sent.text('firstname');
  readonly Patronymic = this.sent.text('patronymic');
  readonly Gender = genders[this.sent.text('sex')] ?? Gender.Unknown;
  /** The bank misspells these two keys. */
  readonly BirthDate = this.sent.date('birstDate');
  readonly BirthPlace = this.sent.text('birstPlace');
  readonly Citizenship = this.sent.text('citizenship');
  readonly Inn = this.sent.text('inn');

  readonly Email = this.sent.text('email');
  readonly Phone = this.sent.text('phone');
  readonly UnmaskedPhone = this.sent.text('unmaskedPhone');

  readonly DocName = this.sent.text('docName');
  readonly DocSer = this.sent.text('docSer');
  readonly DocNum = this.sent.text('docNum');
  readonly DocOrgan = this.sent.text('docOrgan');
  readonly DocOrganCode = this.sent.text('docOrganCode');
  readonly DocPlace = this.sent.text('docPlace');
  readonly DocDate = this.sent.date('docDate');

  readonly ClientAbsStatus = this.sent.text('clientAbsStatus');
  readonly MyBillId = this.sent.text('myBillId');
  readonly Loyality = this.sent.flag('loyality');
  readonly DKBO = this.sent.text('DKBO');

  /** The person's full name, without the parts that they don't have. */
  getFullName(): string {
    return [this.Surname, this.Firstname, this.Patronymic].filter(Boolean).join(' ');
  }
}
