import { cutFileName } from '../required/cut-file-name';
import { getSendingActions } from './mail-actions';
import { toListItem } from './mail-list-item';
import { MailListModel } from './mail-list-model';
import { MailKind, MailMessage } from './mail-message';

function letter(record: object, kind: MailKind = 'mail2bank'): MailMessage {
  const message = new MailMessage(kind);
  message.fromDto({ status: 'new', signStatus: 0, ...record });
  return message;
}

it.each([
  ['\n\nПервая\r\nВторая', 'Первая ...'],
  ['Первая\\nВторая', 'Первая ...'],
  ['Счёт 12/3, <b>br-15</b>', 'Счёт 12/3, br-15'],
])('previews %j', (description, preview) => {
  expect(toListItem(letter({ description })).DescriptionPreview).toBe(preview);
});

it('orders the actions of a draft, and does not call it sent', () => {
  const item = toListItem(
    letter({ actions: ['print', 'delete', 'copy', 'update', 'sign_and_send', 'send'] }),
  );
  expect(item.Actions.map(({ Action }) => Action)).toEqual([
    'update',
    'sign_and_send',
    'copy',
    'print',
    'delete',
  ]);
  expect(item.StatusTitle).toBe('новый');
});

it.each([
  [1, ['sign_on_client'], ['sign_and_send']],
  [2, ['send', 'delete_sign'], ['send']],
  [2, ['print'], []],
])('a letter with sign status %i and %j goes on by %j', (signStatus, actions, expected) => {
  expect(getSendingActions(letter({ signStatus, actions })).map(({ Action }) => Action)).toEqual(expected);
});

it('sorts both ways, and keeps an unread letter through every search', () => {
  const unread = letter({ caption: 'В', docDate: '2026-01-02' }, 'mail2client').with({ IsReaded: false });
  const list = new MailListModel(() => [
    letter({ caption: 'А', docDate: '2026-01-01' }),
    letter({ caption: 'Б', docDate: '2026-01-03' }),
    unread,
  ]);
  const shown = () =>
    list
      .Captions()
      .map(({ Message }) => Message.Caption)
      .join('');
  expect(shown()).toBe('БВА');
  list.sortBy('Date');
  expect(shown()).toBe('АВБ');
  list.Filter.set({ DateRange: null, Search: 'б' });
  expect(shown()).toBe('ВБ');
});

it.each([
  [`${'я'.repeat(25)}.pdf`, `${'я'.repeat(25)}.pdf`],
  [`${'я'.repeat(30)}.pdf`, `${'я'.repeat(25)}...pdf`],
  ['я'.repeat(40), 'я'.repeat(40)],
])('shortens %s', (name, shown) => expect(cutFileName(name)).toBe(shown));
