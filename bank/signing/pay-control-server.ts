import { Refusal } from '../bank.ts';
import type { Call, Routes } from '../core/area.ts';
import { Users } from '../core/users.ts';
import { PayControl, drawQrCode } from './pay-control.ts';
import type { Transaction } from './pay-control.ts';

class PayControlUsers {
  readonly byId = new Map<string, object>();
}

const states = {
  WAITING: { status: 'pushSent' },
  SUCCEEDED: { status: 'confirmed' },
  DECLINED: { status: 'declined', statusDescription: 'Операция отклонена' },
};

/** What the PayControl server answers to an app whose `paycontrolEndpoint` is "/bank/pay-control/". */
export const payControlServer: Routes = {
  'GET /bank/pay-control/api/user/:id': ({ bank, params }) => {
    const user = bank.get(PayControlUsers).byId.get(params['id']);
    if (!user) {
      throw new Refusal('3204', 'Пользователь не найден', {}, 404);
    }
    return user;
  },

  'POST /bank/pay-control/api/user': ({ bank, body }) => {
    const user = { id: body.id, email: body.email, payControlId: body.payControlId || `pc-${body.id}` };
    bank.get(PayControlUsers).byId.set(`${body.id}`, user);
    return user;
  },

  'POST /bank/pay-control/api/transaction': ({ bank, body }) => {
    const user = bank.get(Users).byLogin(`${body.userId}`.replace(/^pc-/, ''));
    if (!user) {
      throw new Refusal('3204', 'Пользователь не найден', {}, 404);
    }
    const transaction = bank
      .get(PayControl)
      [body.type === 'Offline' ? 'open' : 'ask'](user, [`${body.text}`], () => undefined);
    return {
      transactionId: transaction.id,
      type: body.type ?? 'Push',
      qrCode: drawQrCode(transaction),
      timeout: 120,
    };
  },

  'GET /bank/pay-control/api/transaction': (call) =>
    states[find(call, call.query.get('transactionId'), call.query.get('payControlUserId')).status],

  'POST /bank/pay-control/api/transaction/confirm': (call) => {
    const transaction = find(call, call.body.transactionId, call.body.userId);
    if (!call.bank.get(PayControl).confirmOffline(transaction, `${call.body.code}`)) {
      throw new Refusal('3205', 'Неверный код подтверждения');
    }
    return states[transaction.status];
  },
};

function find({ bank }: Call, id: unknown, userId: unknown): Transaction {
  return bank.get(PayControl).find(`${userId}`, `${id}`);
}
