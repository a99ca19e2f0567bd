/*
 * Registers users' phones for push notices, serves the notice history and takes delivery reports.
 * The handlers share the devices and history of Notices. Those called by a user see only that
 * user's entries, through ownDevice and historyOf, while a delivery report finds its notice by id
 * alone.
 */
import { Refusal, asSent } from '../bank.ts';
import type { Area, Call, Routes } from '../core/area.ts';
import { Notices, notices } from './notices.ts';

/** The phone that the request names, if it is registered for this user. */
function ownDevice({ bank, query, user }: Call) {
  // A phone registered to somebody else is treated like an unknown one.
  const device = bank.get(Notices).devices.get(query.get('device_id') ?? '');
  return device?.login === user.login ? device : undefined;
}

const historyOf = ({ bank, user }: Call) =>
  bank.get(Notices).history.filter(({ login }) => login === user.login);

const devices: Routes = {
  'GET rest/corp/notify/xmpp/check_device': (call) => ({
    registered: `${ownDevice(call)?.token === call.query.get('push_id')}`,
  }),

  'PUT rest/corp/notify/xmpp/registration_device': ({ bank, query, user }) => {
    const [id, token, name, platform] = ['device_id', 'push_id', 'device_name', 'platform'].map(
      (key) => query.get(key) ?? '',
    );
    if (!id || !token || !['firebase', 'firebase_ios'].includes(platform)) {
      throw new Refusal('2001', 'Не указано устройство или его платформа');
    }
    // Must come before notify, which queues only for registered phones; otherwise the new phone
    // would miss its own welcome. Registering a known id again replaces its entry, including the
    // user.
    bank.get(Notices).devices.set(id, { login: user.login, token, name, platform });
    bank.get(Notices).notify(user.login, {
      type: 'info',
      title: 'Новое устройство',
      body: `Уведомления Банка подключены на устройстве ${name}.`,
    });
    return {};
  },

  'DELETE rest/corp/notify/xmpp/unsubscribe_device': (call) => {
    // A phone that isn't the user's is left alone, and the answer is the same.
    if (ownDevice(call)) {
      call.bank.get(Notices).devices.delete(call.query.get('device_id') ?? '');
    }
    return {};
  },
};

const history: Routes = {
  'GET rest/corp/notify/msg/history/next_by_key': (call) => {
    // A missing, zero or unreadable size becomes 10.
    const size = Number(call.query.get('size')) || 10;
    const all = historyOf(call);
    const results = all
      .slice(0, size)
      .map(({ id, title, message, sendTime, read }) => ({ id, title, message, sendTime, read }));
    // more is the number of notices left, not a flag: 25 notices at size 10 give 15.
    return {
      results: asSent(results),
      info: { key: results.at(-1)?.id, size, more: all.length - results.length },
    };
  },

  'GET rest/corp/notify/xmpp/delivery_messages': (call) => ({
    messages: (ownDevice(call) ? historyOf(call) : [])
      .filter(({ read }) => !read)
      .map(({ id, title, message, sendTime }) => ({ id, title, body: message, sendDate: sendTime })),
  }),

  'POST public/json': ({ bank, query, body }) => {
    if (query.get('service') !== 'push_status') {
      throw new Refusal('2001', 'Нет такой службы');
    }
    // Compared as text, because phones receive the id as a string while the history keeps a
    // number.
    const notice = bank.get(Notices).history.find(({ id }) => `${id}` === `${body?.id}`);
    if (notice) {
      notice.isDelivered = body.status === 'delivered';
    }
    return { code: notice ? '200' : '404' };
  },
};

/** Push notices. */
export const push: Area = { routes: [notices, devices, history] };
