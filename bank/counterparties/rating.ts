import { createHash } from 'node:crypto';
import { Answer } from '../bank.ts';
import type { Routes } from '../core/area.ts';
import { counterparties } from '../core/counterparties.ts';
import type { Party } from '../core/ledger.ts';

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
  'GET /moedelo-api/office/api/v1/contragent/:inn': ({ bank, params, request }) => {
    if (!isProven(`${request.headers['x-wsse']}`, bank.get(UsedProofs).nonces)) {
      return new Answer(403, { message: 'Forbidden' });
    }
    const { inn } = params;
    const parties: Party[] = Object.values(counterparties);
    const known = parties.find((party) => party.inn === inn);
    return {
      Rating: { Type: known ? 1 : opinionOf(inn) },
      Requisites: { Inn: inn, Kpp: known?.kpp, Name: { Short: known?.name ?? `Организация с ИНН ${inn}` } },
    };
  },
};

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
