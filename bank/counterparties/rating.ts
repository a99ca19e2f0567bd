import { createHash } from 'node:crypto';
import { Answer } from '../bank.ts';
import type { Routes } from '../core/area.ts';
import { counterparties } from '../core/counterparties.ts';
import type { Party } from '../core/ledger.ts';
import { pdf } from '../core/pdf.ts';
import { recommendations, relations, reportSections } from './report.ts';

const route = 'GET /moedelo-api/office/api/v1/contragent/:inn';

/** The bank's account at the rating service. */
const customer = { username: 'vornet', password: 'Rating2026!' };

/** Minutes for which a proof is good. */
const proofLife = 5;

/** The proofs that were used: each serves once. */
class UsedProofs {
  readonly nonces = new Set<string>();
}

/** An outside service that knows how reliable companies are; the app asks it directly. */
export const rating: Routes = {
  [route]: forCustomer((inn) => {
    const known = findParty(inn);
    const name = nameOf(inn);
    return {
      Rating: { Type: known ? 1 : opinionOf(inn), Recommendations: recommendations },
      Requisites: { Inn: inn, Kpp: known?.kpp, Name: { Short: name, Full: name }, IfnsCode: inn.slice(0, 4) },
      ...reportSections,
    };
  }),
  [`${route}/excerpt`]: forCustomer((inn) =>
    pdf(
      [
        {
          title: 'Выписка из государственного реестра',
          facts: [],
          rows: [
            ['Наименование', nameOf(inn)],
            ['ИНН', inn],
          ],
        },
      ],
      `excerpt_${inn}.pdf`,
    ),
  ),
  [`${route}/blockedAccounts`]: forCustomer((inn) => ({
    Accounts:
      !findParty(inn) && opinionOf(inn) === 3
        ? [{ Bik: '044525112', Reason: 'Решение налогового органа' }]
        : [],
  })),
  [`${route}/relations/:first/:second`]: forCustomer(() => relations),
};

/** Answers only requests that carry the customer's credentials. */
function forCustomer(answer: (inn: string) => object): Routes[string] {
  return ({ bank, params, request }) =>
    isProven(`${request.headers['x-wsse']}`, bank.get(UsedProofs).nonces)
      ? answer(params['inn'])
      : new Answer(403, { message: 'Forbidden' });
}

function findParty(inn: string): Party | undefined {
  return Object.values<Party>(counterparties).find((party) => party.inn === inn);
}

const names = 'Вектор Меридиан Ориентир Гранит Маяк Рубеж Орион Кристалл Союз Восход'.split(' ');
const trades = 'Строй Торг Сервис Логистик Проект Снаб Пром Монтаж Агро Дизайн'.split(' ');
const surnames = 'Орлов Белов Громов Зайцев Крылов Лапин Марков Носов Панов Седов'.split(' ');

/** Every INN belongs to somebody: one of ten digits to a company, one of twelve to a sole trader. */
function nameOf(inn: string): string {
  const [first, second] = [inn.at(3), inn.at(4)].map(Number);
  const name =
    inn.length === 12 ? `ИП ${surnames[second]} Сергей Иванович` : `ООО "${names[first]}-${trades[second]}"`;
  return findParty(inn)?.name ?? name;
}

/** Most are reliable, some not: those whose INN ends in 8 or 9. */
function opinionOf(inn: string): number {
  return { 8: 2, 9: 3 }[inn.slice(-1)] ?? 1;
}

function isProven(header: string, used: Set<string>): boolean {
  const read = (name: string) => new RegExp(`\\b${name}="([^"]*)"`).exec(header)?.[1] ?? '';
  const nonce = Buffer.from(read('Nonce'), 'base64').toString();
  const created = read('Created');
  const digest = createHash('sha1')
    .update(nonce + created + customer.password)
    .digest('base64');
  const age = Math.abs(Date.now() - Date.parse(created.replace('+0000', 'Z')));
  const isRight =
    header.startsWith('UsernameToken ') &&
    read('Username') === customer.username &&
    read('PasswordDigest') === digest &&
    age < proofLife * 60_000 &&
    !used.has(nonce);
  used.add(nonce);
  return isRight;
}
