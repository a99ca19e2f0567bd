/*
 * Checks the claims from both ends: what a filled form sends to the bank, and what a stored record
 * shows in the history. The form tests apply a setup directly, fill the controls and look at
 * validity or at the resulting record. One test takes the setup through `CardService` instead, to
 * see that odd entries don't break it. The last table runs records through the factory and
 * compares the rows of their details.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { applySettings } from '@/core/settings';
import { DocumentDetailRow, DocumentType } from '@/documents';
import { TestRequests } from '@/testing';
import { CardService } from '../card-service';
import { CardRequestDocumentFactory } from './card-claim-documents';
import { CardClaimFormModel } from './card-claim-form';

/**
 * The trip through JSON leaves what a request would carry: keys with undefined values vanish, as
 * the consent does when it wasn't asked for.
 */
const asSent = (form: CardClaimFormModel): unknown => JSON.parse(JSON.stringify(form.toModel()?.toDto()));

/**
 * Gives a form that is valid unless the setup asks for consent, so a test can spoil one value and
 * know what made it fail. Months count from 0, so the date is 1 February 2024, a past day on which
 * any well-formed time is accepted.
 */
function filledBlocking(setup: Record<string, string> = {}): CardClaimFormModel {
  const form = new CardClaimFormModel('request_lock_card_velk', '7');
  form.applySetup(Object.entries(setup).map(([name, value]) => ({ name, value })));
  form.blockReason.setValue('Кража карты');
  form.lossDate.setValue(new Date(2024, 1, 1));
  form.lossTime.setValue('07:05');
  form.description.setValue('В такси');
  form.phone.setValue('79123456789');
  return form;
}

describe('the claim to block a card', () => {
  it('tells the bank what happened, and nothing of a consent that was not asked for', () => {
    const form = filledBlocking({ 'AGREE_RULES/ENABLED': '0' });
    expect(form.checkValid()).toBe(true);
    expect(asSent(form)).toEqual({
      docModule: 'qorsaul',
      docType: 'request_lock_card_velk',
      accId: '7',
      reason: 'Кража карты',
      lossDatetime: '2024-02-01T07:05:00',
      description: 'В такси',
      phone: '79123456789',
    });
  });

  it('waits for the consent that the bank wants, whose conditions are only ever a web address', () => {
    const form = filledBlocking({ 'AGREE_RULES/ENABLED': '1', 'AGREE_RULES/URL': 'javascript:alert(1)' });
    // The form is invalid just for want of the consent, and the address that isn't a web one has
    // been dropped.
    expect([form.checkValid(), form.ConditionsUrl]).toEqual([false, '']);
    form.isAgree.setValue(true);
    expect(asSent(form)).toMatchObject({ agreeRules: true });
  });

  it('opens whatever else stands among the settings of the bank', async () => {
    // A null and an entry without a name stand before the real setting, which must still be found.
    const sent = [null, {}, { name: 'AGREE_RULES/ENABLED', value: '1' }];
    applySettings({ product: { productEndPoints: { getCardBlockSetup: 'setup' } } });
    TestBed.configureTestingModule({ providers: new TestRequests(() => sent).providers });
    const setup = await firstValueFrom(TestBed.inject(CardService).getCardBlockSetup());
    const form = new CardClaimFormModel('request_lock_card_velk', '7').applySetup(setup);
    expect(form.isAgree.Visible).toBe(true);
  });

  // The date is in the past, so it is the pattern that refuses these: an hour above 23, a minute
  // above 59 and an hour of one digit.
  it.each(['24:00', '12:60', '7:05'])('refuses the time %s', (time) => {
    const form = filledBlocking();
    form.lossTime.setValue(time);
    expect(form.checkValid()).toBe(false);
  });

  it.each([
    ['07:05', false],
    ['07:04', true],
  ])('at 07:04 a loss today at %s is taken: %s', (time, expected) => {
    // Month 11 is December. The clock is set before the form is built, so the controls and the
    // validator see the same moment.
    vi.useFakeTimers({ now: new Date(2026, 11, 26, 7, 4) });
    onTestFinished(() => void vi.useRealTimers());
    const form = filledBlocking();
    form.lossTime.setValue(time);
    expect(form.checkValid()).toBe(true);
    // Changes the date alone. The time must be checked again without being touched, which is what
    // the subscription in `applySetup` is for.
    form.lossDate.setValue(new Date());
    expect(form.checkValid()).toBe(expected);
  });
});

it('the claim to unblock a card always needs consent', () => {
  // Even an empty setup leaves the consent required, unlike with blocking.
  const form = new CardClaimFormModel('request_unlock_card_velk', '7').applySetup([]);
  form.unblockReason.setValue('2');
  expect(form.checkValid()).toBe(false);
  form.isAgree.setValue(true);
  expect(asSent(form)).toEqual({
    docModule: 'qorsaul',
    docType: 'request_unlock_card_velk',
    accId: '7',
    reasonCode: '2',
    agreeRules: true,
  });
});

// Each row gives a type, a record and the bodies expected in order. They cover a code in capitals,
// a caption in place of a code, an unknown reason that yields no row, a numeric code, and limits
// sent as a single object or as a list.
it.each<[DocumentType, object, string[]]>([
  [
    'request_lock_card_velk',
    { reason: 'LOST', cardNumber: '1234567890123456' },
    ['1234-XXXX-XXXX-3456', 'Утрата карты'],
  ],
  ['request_lock_card_velk', { reason: 'Кража карты' }, ['Кража карты']],
  ['request_lock_card_velk', { reason: 'other' }, []],
  [
    'request_unlock_card_velk',
    { reasonCode: 2 },
    ['утеря и блокировка карты по ранее оформленному заявлению'],
  ],
  [
    'request_change_limit_velk',
    { cardNumber: '1234567890123456', cardLimits: { limitAmount: '70000' } },
    ['1234-XXXX-XXXX-3456', '70 000,00 ₽'],
  ],
  ['request_change_limit_velk', { cardLimits: [{ maxOperationCount: 8 }] }, ['8']],
  ['request_open_card_velk', { employeeLastname: 'Орлов', employeeFirstname: 'Иван' }, ['Орлов Иван']],
])('a stored %s with %j shows %j', (kind, record, facts) => {
  const claim = new CardRequestDocumentFactory().createModel(kind);
  claim.fromDto(record);
  const rows = claim.createDetailsTable()[0].Body as DocumentDetailRow[];
  // The status is left out because it isn't among the facts of the claim.
  expect(rows.filter(({ Title }) => Title !== 'Статус').map(({ Body }) => Body)).toEqual(facts);
});
