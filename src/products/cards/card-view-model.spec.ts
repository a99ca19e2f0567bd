/*
 * Builds card view models from raw records and checks the derived texts and the offered actions:
 * expiry notices, the masked number, the status and the menu. The view model works everything out
 * while it is constructed, so the clock and the settings have to be in place before viewOf is
 * called.
 */
import { applySettings } from '@/core/settings';
import { CardModel } from '../models/card-model';
import { CardViewModel } from './card-view-model';

const viewOf = (record: object) => new CardViewModel(new CardModel(record));

// Undoes setSystemTime, so that a later test doesn't run on a date from the table.
afterEach(() => vi.useRealTimers());

it.each([
  ['2026-12-02', ''],
  ['2026-12-16', ''],
  ['2026-12-17', 'Срок действия истекает через 14 дней'],
  ['2026-12-28', 'Срок действия истекает через 3 дня'],
  ['2026-12-30', 'Срок действия истекает завтра'],
  ['2026-12-31', 'Срок действия истекает сегодня'],
  ['2027-01-01', 'Истек срок действия карты'],
])('on %s a card of December 2026 says "%s"', (day, text) => {
  // Half an hour before midnight, local time: from 17 December to the 31st must still count as 14
  // calendar days, not as 13 full ones.
  vi.setSystemTime(new Date(`${day}T23:30`));
  const card = viewOf({ expire: '1226' });
  expect(card.ShowMessageExpire ? card.MessageExpire : card.NotifyExpire).toBe(text);
});

it('says nothing of an expiry that it cannot read', () => {
  expect(viewOf({ expire: 'скоро' })).toMatchObject({ ShowMessageExpire: false, ShowNotifyExpire: false });
});

it.each(['2200-7012-3456-4417', '2200701234564417'])('never shows the middle of %s', (formattedNumber) => {
  expect(viewOf({ formattedNumber }).NumberSplited).toEqual(['2200', '****', '****', '4417']);
});

it.each([
  [{ status: 'new', statusLocale: 'открыта' }, 'Активна'],
  [{ status: 'ok', statusLocale: 'действует' }, 'Активна'],
  [{ status: 'softblock', statusLocale: 'действует' }, 'Заблокирована'],
])('calls %j "%s"', (record, status) => {
  expect(viewOf(record).GetActiveStatus).toBe(status);
});

const allKinds =
  'card_close_request card_block_request reopen_card_request card_funds_distrib_request card_expense_limit';

// Statuses are compared with their case, hence "BLOCK" offers nothing. The last row allows no kind
// of order, which empties the menu of a new card.
it.each([
  [
    'new',
    allKinds,
    'close_card block_card recreate_card change_distribution_card set_limits_card restore_limits_card',
  ],
  ['softblock', allKinds, 'close_card unblock_card block_card'],
  ['tmpblock', 'card_block_request', 'unblock_card block_card'],
  ['block', allKinds, 'close_card recreate_card'],
  ['BLOCK', allKinds, ''],
  ['new', '', ''],
])('a card that is %s, with the orders "%s", offers "%s"', (status, kinds, actions) => {
  applySettings({ history: { basic: { orderTypes: kinds.split(' ') } } });
  const { ProductActions, ProductLimitActions } = viewOf({ status, moneyDistribution: 'seemain' });
  expect([...ProductActions, ...ProductLimitActions].map(({ Action }) => Action).join(' ')).toBe(actions);
});
