/*
 * Checks how readBanners orders offers, what it makes of empty answers and how it treats
 * addresses.
 */
import { readBanners } from './banner-model';

const general = (PROMO: object) => readBanners({ PROMO_RESP: { PROMOLIST: { PROMO } } });

it('puts personal offers before general ones, whether they come alone or in lists', () => {
  const offers = readBanners({
    PROMO_RESP: {
      PERSONALLIST: { PROMO: { ORDER: '5' }, PERSONAL: [{ ORDER: '9' }, { ORDER: '2' }] },
      PROMOLIST: { PROMO: { ORDER: '3' } },
    },
  });
  // The general offer's ORDER of 3 is read as 13, which puts it behind the personal 9.
  expect(offers.map(({ Id }) => Id)).toEqual([2, 5, 9, 13]);
});

it.each([null, {}, { PROMO_RESP: { PERSONALLIST: '', PROMOLIST: {} } }])('finds no offer in %j', (answer) => {
  expect(readBanners(answer)).toEqual([]);
});

it('lets no address break out of the style, and opens only web pages', () => {
  const [offer] = general({
    SHARELINK: 'https://crm.test/a.png?x=\\"),url(b',
    EXTLINK: 'javascript:alert(1)',
  });
  // The backslash and the quote become %5C and %22, so the bracket after them stays inside the CSS
  // string.
  expect(offer).toMatchObject({ ImgSrc: 'url("https://crm.test/a.png?x=%5C%22),url(b")', Link: '' });
});
