import { randomBytes, randomUUID } from 'node:crypto';
import { Refusal } from '../bank.ts';
import type { Bank } from '../bank.ts';
import type { Routes } from '../core/area.ts';
import { SentCode } from '../core/codes.ts';
import { saltedHash } from '../core/hash.ts';
import { Users } from '../core/users.ts';
import type { User } from '../core/users.ts';
import { checkCaptcha } from './captcha.ts';

const specialCharacters = '!#$%^&*()_+-=[]{};\':|,~.<>/?@"';
const allowedSymbols = `abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789${specialCharacters}`;

/** New passwords that were asked for and wait for the code from the SMS. */
class Restores {
  readonly open = new Map<string, { user: User; code: SentCode }>();
  /** Wrong answers left by login, so that nobody can try out phones and tax numbers. */
  readonly attempts = new Map<string, number>();
}

export const passwords: Routes = {
  'POST rest/corp/userlogindata/passwd/change/v2': ({ user, body }) => {
    if (!body.newHashedPassword) {
      return {
        hashPasswordAlg: 'sha256',
        saltPassword: user.salt,
        systemHashPasswordAlg: 'sha256',
        systemPasswordSalt: user.salt,
        passwordMinLength: '8',
        passwordAllowedSymbols: allowedSymbols,
        usePasswordDifferentLanguage: 'false',
        usePasswordDifferentRegister: 'true',
        usePasswordDigits: 'true',
        usePasswordSpecChar: 'true',
        passwdHistoryData: [
          ...user.formerPasswords,
          { hashAlg: 'sha256', hashedPassword: user.secret, salt: user.salt },
        ],
      };
    }
    if (body.oldHashedPassword !== user.secret) {
      throw new Refusal('1018', 'Введен неверный старый пароль');
    }
    if (body.newHashAlg !== 'sha256' || body.newSalt !== user.salt) {
      throw new Refusal('1009', 'Неправильный формат нового пароля');
    }
    const used = [user.secret, ...user.formerPasswords.map(({ hashedPassword }) => hashedPassword)];
    if (used.includes(body.newHashedPassword)) {
      throw new Refusal('1009', 'Пароль уже был использован ранее');
    }
    replacePassword(user, body.newHashedPassword);
    return {};
  },

  'GET rest/corp/userlogindata/passwd/simplepasslist': () => ({
    simplePasswdList: ['Qwerty123!', 'Password1!', 'Parol123!', '1q2w3e4R!'],
  }),

  'GET rest/public/restore_employee_ul/info/setup': () => ({
    docSettings: [
      { name: 'SEND_AUTHORIZATION/TIMEOUT', value: String(SentCode.life) },
      { name: 'SEND_AUTHORIZATION/REPEAT_TIMEOUT', value: '45' },
    ],
  }),

  'POST rest/public/restore_employee_ul/input': ({ bank, body }) => {
    checkCaptcha(bank, body);
    const { attempts } = bank.get(Restores);
    const left = attempts.get(body.username) ?? 5;
    const user = bank.get(Users).byLogin(body.username);
    const known =
      left > 0 &&
      user?.phone === `+${body.phoneSms}` &&
      user.companies.some(({ inn, account }) =>
        body.accNumber ? account === body.accNumber : inn === body.inn,
      );
    if (!known) {
      attempts.set(body.username, Math.max(0, left - 1));
      const errorMessage =
        left > 1 ? 'Данные не совпадают с данными банка' : 'Восстановление доступа заблокировано';
      throw new Refusal('1009', errorMessage, { errorMessage, leftAttempts: String(Math.max(0, left - 1)) });
    }
    attempts.delete(body.username);
    return sendRestoreCode(bank, user, randomUUID());
  },

  'POST rest/public/restore_employee_ul/send_again': ({ bank, body }) => {
    const restore = bank.get(Restores).open.get(body.uuid);
    return restore
      ? sendRestoreCode(bank, restore.user, body.uuid)
      : { errorMessage: 'Заполните данные заново' };
  },

  'POST rest/public/restore_employee_ul/confirm': ({ bank, body }) => {
    const { open } = bank.get(Restores);
    const restore = open.get(body.uuid);
    if (!restore?.code.accept(body.authCode)) {
      const errorMessage = 'Неверный код';
      throw new Refusal('1009', errorMessage, {
        errorMessage,
        leftAttempts: String(restore?.code.attemptsLeft ?? 0),
      });
    }
    open.delete(body.uuid);
    const password = `Vr${randomBytes(4).toString('hex')}7!`;
    replacePassword(restore.user, saltedHash(password, 'sha256', restore.user.salt));
    bank.sms(restore.user.phone, `Новый пароль: ${password}`);
    return { status: 'end' };
  },
};

function sendRestoreCode(bank: Bank, user: User, uuid: string) {
  const code = new SentCode(bank, user.phone, (text) => `Код для восстановления доступа: ${text}`);
  bank.get(Restores).open.set(uuid, { user, code });
  return { id: randomUUID(), uuid };
}

function replacePassword(user: User, secret: string): void {
  user.formerPasswords.push({ hashAlg: 'sha256', hashedPassword: user.secret, salt: user.salt });
  user.secret = secret;
  user.passwordExpired = false;
}
