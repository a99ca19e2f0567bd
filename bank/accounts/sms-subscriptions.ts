import { Refusal, asSent } from '../bank.ts';
import type { Bank } from '../bank.ts';
import type { Routes } from '../core/area.ts';
import { isoDay } from '../core/days.ts';
import type { DocumentKind } from '../core/documents.ts';
import { saving } from '../core/saving.ts';
import { Accounts } from '../products/accounts.ts';

const actions = { off: '0', on: '1', change: '3' };

/** What applications for SMS informing have ordered, by the account's number. */
class SmsSubscriptions {
  readonly byAccount = new Map<string, Record<string, unknown>>();
}

export const smsRoutes: Routes = {
  'POST rest/corp/velk/request/sms_inform': saving('doc_sms_inform'),

  // The app asks this only when its settings name the path.
  'GET rest/corp/sms_inform/accounts': ({ bank, company }) => ({
    smsInformAccountResponse: asSent(
      bank
        .get(Accounts)
        .accounts.filter(({ companyId }) => companyId === company.id)
        .flatMap(({ number }) => bank.get(SmsSubscriptions).byAccount.get(number) ?? []),
    ),
  }),
};

export function smsApplicationKind(bank: Bank): DocumentKind {
  const { byAccount } = bank.get(SmsSubscriptions);
  return {
    title: 'Заявление на подключение/изменение/отключение SMS–информирования',
    working: 'send',
    check({ accId, action, newPhone }, companyId) {
      bank.get(Accounts).find(companyId, `${accId}`);
      if (!Object.values(actions).includes(`${action}`)) {
        throw new Refusal('2211', 'Не указано действие');
      }
      if (action === actions.on && !newPhone) {
        throw new Refusal('2212', 'Не указан номер телефона');
      }
    },
    execute({ companyId, accId, action, newPhone, newInformType, newOperationType }) {
      const { number } = bank.get(Accounts).find(companyId, `${accId}`);
      const before = byAccount.get(number);
      if (action !== actions.on && !before) {
        return 'SMS-информирование по счету не подключено';
      }
      if (action === actions.off) {
        byAccount.delete(number);
      } else {
        byAccount.set(number, {
          accNumber: number,
          phone: newPhone ?? before?.['phone'],
          informType: newInformType ?? before?.['informType'],
          operationType: newOperationType ?? before?.['operationType'],
          date: isoDay(new Date()),
        });
      }
      return undefined;
    },
  };
}
