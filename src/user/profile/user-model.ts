import type { ClientUserModel } from '../company/client-user-model';

/** The user as a menu shows them. */
export class UserModel {
  readonly FIO: string;
  readonly Firstname: string;
  readonly Email: string;
  readonly Inn: string;
  readonly PassportFullNumber: string;
  /** "+7 (912) 123-45-89"; a number of another length stays as the bank sent it. */
  readonly Phone: string;

  constructor(user: ClientUserModel) {
    this.FIO = user.FIO;
    this.Firstname = user.Firstname;
    this.Email = user.Email;
    this.Inn = user.Inn;
    this.PassportFullNumber = `${user.DocSer} ${user.DocNum}`.trim();
    this.Phone = user.UnmaskedPhone.replace(/^(?:\+?7|8)?(\d{3})(\d{3})(\d\d)(\d\d)$/, '+7 ($1) $2-$3-$4');
  }

  /** The greeting for this time of the day. */
  WelcomeTitle(now = new Date()): string {
    const hour = now.getHours();
    if (hour < 6 || hour >= 22) {
      return 'Доброй ночи';
    }
    return hour < 11 ? 'Доброе утро' : hour < 17 ? 'Добрый день' : 'Добрый вечер';
  }
}
