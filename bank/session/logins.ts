import { randomUUID } from 'node:crypto';
import { Refusal } from '../bank.ts';
import type { Bank } from '../bank.ts';
import type { Call, Routes } from '../core/area.ts';
import { SentCode } from '../core/codes.ts';
import { Users } from '../core/users.ts';
import type { User } from '../core/users.ts';
import { maskedPhone } from './pins.ts';

/** New logins that wait for the code from the SMS, by the id of their document. */
class LoginChanges {
  readonly open = new Map<string, { user: User; login: string; code: SentCode }>();
}

export const logins: Routes = {
  'POST rest/corp/userlogindata/login/change': ({ bank, user, query }) => {
    user.login = checkLogin(bank, query.get('new_username'));
    return {};
  },

  'POST rest/corp/userlogindata/login/change/request': (call) => {
    const { bank, user, query } = call;
    const earlierId = query.get('restart') === 'true' ? `${query.get('docId')}` : undefined;
    const login = earlierId ? findChange(call, earlierId).login : checkLogin(bank, query.get('new_username'));
    const docId = earlierId ?? randomUUID();
    const code = new SentCode(bank, user.phone, (text) => `Код для смены логина: ${text}`);
    bank.get(LoginChanges).open.set(docId, { user, login, code });
    return {
      docId,
      confirmData: {
        type: 'NOTIFY',
        attempts: `${code.attemptsLeft}`,
        leftAttempts: `${code.attemptsLeft}`,
        timeout: `${SentCode.life}`,
        text: `Код отправлен на ${maskedPhone(user.phone)}`,
      },
    };
  },

  'POST rest/corp/userlogindata/login/change/confirm/v2': (call) => {
    const { bank, user, body } = call;
    const { login, code } = findChange(call, body.docId);
    if (!code.accept(body.result)) {
      return {
        confirmResult: { success: 'false', message: 'Неверный код', leftAttempts: `${code.attemptsLeft}` },
      };
    }
    bank.get(LoginChanges).open.delete(body.docId);
    // Somebody else may have taken it meanwhile.
    user.login = checkLogin(bank, login);
    return { confirmResult: { success: 'true', message: 'Логин изменен' } };
  },
};

function checkLogin(bank: Bank, login: string | null): string {
  if (!login || login.length < 4 || login.length > 64) {
    throw new Refusal('1009', 'Логин должен содержать от 4 до 64 символов');
  }
  if (bank.get(Users).byLogin(login)) {
    throw new Refusal('1009', 'Этот логин уже занят');
  }
  return login;
}

function findChange({ bank, user }: Call, docId: string) {
  const change = bank.get(LoginChanges).open.get(docId);
  if (change?.user !== user) {
    throw new Refusal('3005', 'Запрос на смену логина не найден');
  }
  return change;
}
