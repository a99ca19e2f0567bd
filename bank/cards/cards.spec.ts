import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Call } from '../core/area.ts';
import { daysAgo, isoDay } from '../core/days.ts';
import { Documents } from '../core/documents.ts';
import { Ledger } from '../core/ledger.ts';
import { Attachments } from '../documents/attachments.ts';
import { openBank } from '../open-bank.ts';
import { Accounts } from '../products/accounts.ts';
import { cardInforming } from './informing.ts';
import { CardLimits } from './limits.ts';
import { carryingOut } from './locking.ts';
import { cardStatement } from './statement.ts';

function setUp() {
  const bank = openBank();
  const [documents, { cards, accounts }] = [bank.get(Documents), bank.get(Accounts)];
  documents.processing = 0;
  const carryOut = (docType: string, fields: object, companyId = '1001') => {
    const request = documents.save(companyId, { docType, agreeRules: true, ...fields });
    documents.sign(companyId, request.id);
    documents.send(companyId, request.id);
    return request.status;
  };
  return { bank, cards, accounts, card: cards[0], carryOut, company: { id: '1001' } as Call['company'] };
}

test('a lost card can be unblocked, a stolen one cannot, and nobody blocks that of another company', () => {
  const { card, carryOut } = setUp();
  const claim = {
    accId: card.id,
    lossDatetime: '2026-01-01T10:00:00',
    description: 'В такси',
    phone: '79120000000',
  };
  const block = (fields: object, companyId?: string) =>
    carryOut('request_lock_card_velk', { ...claim, reason: 'Утрата карты', ...fields }, companyId);
  const unblock = () => carryOut('request_unlock_card_velk', { accId: card.id, reasonCode: '2' });

  assert.throws(() => block({}, '1002'), /Карта не найдена/);
  assert.throws(() => block({ agreeRules: false }), /Нет согласия/);
  assert.deepEqual([block({}), card.status, unblock(), card.status], ['end', 'softblock', 'end', 'new']);
  block({ reason: 'Кража карты' });
  block({});
  assert.deepEqual([unblock(), card.status], ['decline', 'block']);
});

test('a request without a signature is carried out before its answer, or refused', () => {
  const { bank, company, card } = setUp();
  const ask = (docType: string, fields: object) =>
    carryingOut(docType)({ bank, company, body: { accId: card.id, agreeRules: 1, ...fields } } as Call);

  assert.throws(() => ask('request_lock_card', { reason: 'stolen', agreeRules: 0 }), /Нет согласия/);
  assert.ok('id' in ask('request_lock_card', { reason: 'stolen' }));
  assert.equal(card.status, 'block');
  assert.throws(() => ask('request_unlock_card', { description: 'Нашлась' }), /навсегда/);
});

test('a limit is changed only within its kind', () => {
  const { bank, card, carryOut } = setUp();
  const change = (limitAmount: string) =>
    carryOut('request_change_limit_velk', {
      accId: card.id,
      cardLimits: [{ limitType: '11', limitPeriod: '21', limitAmount }],
    });

  assert.throws(() => change('100001'), /установить нельзя/);
  change('0');
  assert.equal(bank.get(CardLimits).of(card.id)[0].value, 0);
});

test('a plastic card needs a branch, a virtual one none, an additional one a first card', () => {
  const { cards, accounts, card, carryOut } = setUp();
  const [own, other] = [accounts.find(({ number }) => number === card.number)!, accounts[0]];
  const request = { secretWord: 'сирень', accId: own.id, accNumber: own.number, progCardId: '71' };

  assert.throws(() => carryOut('fl_request_open_card', request), /giveBranchCode/);
  assert.throws(
    () => carryOut('fl_request_open_addit_card', { ...request, giveBranchCode: '0100', accId: other.id }),
    /нет основной карты/,
  );
  carryOut('fl_request_open_card', { ...request, progCardId: '73', corrAccId: own.id, limitCode: 9921 });
  assert.deepEqual([cards.at(-1)?.info, cards.at(-1)?.number], ['Виртуальная карта', own.number]);
});

test('a card has up to three phones, and only those that it has are replaced', () => {
  const { bank, card } = setUp();
  const [first, second, third, fourth] = ['79121234589', '79000000002', '79000000003', '79000000004'];
  const ask = (Operation: string, phones: Record<string, string[]>) =>
    cardInforming(bank).execute?.(
      { companyId: '1001', values: { CardNumber: card.cardNumber, Operation }, phones },
      bank.get(Documents).of('1001')[0],
    );

  assert.match(`${ask('ADD', { PhoneNew: [second, third, fourth] })}`, /до трех/);
  assert.match(`${ask('EDIT', { PhoneOld: [second], PhoneNew: [third] })}`, /не подключен/);
  ask('ADD', { PhoneNew: [second] });
  ask('EDIT', { PhoneOld: [first], PhoneNew: [third] });
  assert.deepEqual(card.smsPhones, [second, third]);
});

test('the statement has what this card paid in the period, both ends included', () => {
  const { bank, company } = setUp();
  const amounts = (query: Record<string, string>) =>
    cardStatement({ bank, company, query: new URLSearchParams(query) }).map(({ amount }) => amount);

  const period = { dateFrom: isoDay(daysAgo(9)), dateTo: isoDay(daysAgo(4)) };
  assert.deepEqual(amounts({ card_id: '3001', ...period }), ['-3990.00', '-8450.00']);
  assert.deepEqual(amounts({ card_id: '3002' }), []);
});

test('money arrives on the account that was opened for a new card', () => {
  const { bank, accounts, cards } = setUp();
  const holder =
    'employeeFirstname employeeLastname employeeBirthdate employeeDocname employeeDocnum employeePhone regAddress cardSign secretWord';
  const documents = bank.get(Documents);
  const { id } = documents.save('1001', {
    ...Object.fromEntries(holder.split(' ').map((key) => [key, '1'])),
    docType: 'request_open_card_velk',
    agreeRules: true,
    employeeResident: 'true',
    progCardId: '153010',
    accId: accounts[0].id,
    agreeOpenCardAcc: 'true',
  });
  bank.get(Attachments).add(id, new File(['%PDF'], 'scan.pdf'));
  documents.sign('1001', id);
  documents.send('1001', id);

  const [payer, payee] = [accounts[0].number, cards.at(-1)!.number].map((account) => ({ account, name: '' }));
  const purpose = 'Пополнение';
  bank.get(Ledger).transfer({ payer, payee, amount: 500, at: new Date(), purpose, docNumber: '1' });
  assert.equal(bank.get(Accounts).balance({ number: payee.account }), 500);
});
