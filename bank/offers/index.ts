/*
 * Serves advertising from one constant catalogue. The callback returns two lists, offers meant for
 * the asking company and offers for everybody, and each entry links to a picture and a page served
 * by the other two routes. Those find the offer by its name in the path. An unknown name still
 * gets an answer: the deposit's picture, or a page saying that the offer is over.
 */
import { Answer, asSent } from '../bank.ts';
import type { Area } from '../core/area.ts';

/** By their names in addresses. Those with a `company` are for that one alone. */
const catalogue: Record<string, { text: string; mark: string; colour: string; company?: string }> = {
  overdraft: {
    text: 'Вам одобрен овердрафт <b>до 3 млн ₽</b>',
    mark: '₽',
    colour: '#6f55a6',
    company: 'CORP-1001',
  },
  deposit: { text: 'Свободные деньги работают: депозит <b>от 7 дней</b>', mark: '%', colour: '#00798b' },
  acquiring: { text: 'Эквайринг: первый месяц <b>без комиссии</b>', mark: '0', colour: '#27734a' },
};

const file = (type: string, content: string) =>
  new Answer(200, content, { 'Content-Type': `${type}; charset=utf-8` });

/** What the bank advertises. Its CRM is a server of its own, which knows companies only by their references. */
export const offers: Area = {
  routes: {
    'POST /crm-api/crmCallback/ajax/': ({ request, body }) => {
      // Called with undefined, it picks the offers that have no company. Numbering starts after
      // the filter, so each list counts from 1: deposit is 1 and acquiring 2. The links use the
      // host of the request and so lead back to the address that the app called.
      const entriesFor = (reference?: string) =>
        asSent(
          Object.entries(catalogue)
            .filter(([, { company }]) => company === reference)
            .map(([name, { text }], index) => ({
              TEXT: text,
              SHARELINK: `http://${request.headers.host}/crm-api/pictures/${name}`,
              EXTLINK: `http://${request.headers.host}/crm-api/offers/${name}`,
              ORDER: `${index + 1}`,
            })),
        );
      // The template turns a missing reference into the text 'undefined', which matches no offer.
      // Without it such a caller would get the general offers in the personal list as well.
      return {
        PROMO_RESP: {
          PERSONALLIST: { PERSONAL: entriesFor(`${body?.PROMO_INFO?.extCorporateRef}`) },
          PROMOLIST: { PROMO: entriesFor(undefined) },
        },
      };
    },

    'GET /crm-api/pictures/:name': ({ params }) => {
      const { mark, colour } = catalogue[params['name']] ?? catalogue['deposit'];
      return file(
        'image/svg+xml',
        `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 246 139"><rect width="246" height="139" fill="${colour}"/>` +
          `<circle cx="210" cy="20" r="80" fill="#fff" opacity=".15"/>` +
          `<text x="123" y="96" text-anchor="middle" font-family="sans-serif" font-size="76" fill="#fff">${mark}</text></svg>`,
      );
    },

    'GET /crm-api/offers/:name': ({ params }) =>
      file('text/html', `<h1>${catalogue[params['name']]?.text ?? 'Предложение закончилось'}</h1>`),
  },
};
