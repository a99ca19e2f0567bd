/*
 * Checks how `ProductPlatesModel` sorts products into captioned groups, which ones it leaves out
 * and when it marks overdue credits. Real models are built from small records and tied together by
 * `ProductListModel`, so the binding of credits to accounts is tested too.
 */
import { BuiltInConfig, applySettings } from '@/core/settings';
import { AccountModel } from '../models/account-model';
import { CardModel } from '../models/card-model';
import { CreditLineModel } from '../models/credit-line-model';
import { CreditModel } from '../models/credit-model';
import { ProductListModel } from '../models/product-list-model';
import { ProductPlatesModel } from './product-plates-model';

// Has to run before the models below, since building them and their lists reads the settings.
applySettings(BuiltInConfig);

/**
 * The id doubles as the number, so a credit repaid from "ruble" finds the account with that id.
 */
const account = (id: string, currency = 'RUR') => new AccountModel({ id, number: id, currency });
/**
 * Without `openDate` the base model would drop the credit information.
 */
const credit = (id: string, productCode: string, repaymentAccount = 'ruble', creditStatus = '0') =>
  new CreditModel({
    id,
    productCode,
    creditInformation: { openDate: '2026-01-15', repaymentAccount, creditStatus },
  });
const line = new CreditLineModel({ id: 'line' });

// Each row holds a title, the lists, the expected groups with their ids, and `HasCaptions`. In the
// first, ids 0 to 3 are EUR, CNY, RUB and EUR: 2 stands alone, and the others are grouped by
// currency as 0 3 1. Captions need more than two products; two cards count towards that though no
// group shows them.
it.each<[string, ConstructorParameters<typeof ProductListModel>[0], string[], boolean]>([
  [
    'accounts by currency, whichever it is',
    { Accounts: ['EUR', 'CNY', 'RUB', 'EUR'].map((currency, id) => account(`${id}`, currency)) },
    ['Расчетные счета: 2', 'Валютные счета: 0 3 1'],
    true,
  ],
  [
    'a credit line also beside a single account',
    { Accounts: [account('ruble')], CreditLines: [line] },
    ['Расчетные счета: ruble', 'Кредитные Линии: line'],
    false,
  ],
  [
    'cards with their account, which they make one of many',
    { Accounts: [account('ruble')], Cards: [new CardModel({ id: 'a' }), new CardModel({ id: 'b' })] },
    ['Расчетные счета: ruble'],
    true,
  ],
  [
    'no overdraft that its account shows, and no tranche',
    { Accounts: [account('ruble')], Credits: [credit('bound', '920'), credit('tranche', '30172')] },
    ['Расчетные счета: ruble'],
    false,
  ],
  [
    'an overdraft whose account is missing',
    { Credits: [credit('lonely', '920', 'unknown')] },
    ['Кредиты: lonely'],
    false,
  ],
])('shows %s', (_, lists, groups, hasCaptions) => {
  const plates = new ProductPlatesModel(new ProductListModel(lists));
  expect(
    plates.Groups.map(({ Caption, Products }) => `${Caption}: ${Products.map(({ Id }) => Id).join(' ')}`),
  ).toEqual(groups);
  expect(plates.HasCaptions).toBe(hasCaptions);
});

// One overdue credit marks its whole group; the good one alone leaves it unmarked.
it('marks credits of which one is overdue', () => {
  const Credits = [credit('good', '11953'), credit('overdue', '11953', '', '2')];
  const isMarked = (credits: CreditModel[]) =>
    new ProductPlatesModel(new ProductListModel({ Credits: credits })).Groups[0].HasOutstanding;
  expect([isMarked(Credits), isMarked([Credits[0]])]).toEqual([true, false]);
});
