import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Call } from '../core/area.ts';
import { Documents } from '../core/documents.ts';
import { openBank } from '../open-bank.ts';
import { savingWithTemplates } from '../templates/saving-with-templates.ts';
import { confirmation } from './confirmation.ts';

function setUp() {
  const bank = openBank();
  const call = (query: string, body?: object) =>
    ({
      bank,
      company: { id: '1001' },
      user: { phone: '79160000000' },
      query: new URLSearchParams(query),
      body,
    }) as Call;
  return { bank, call, documents: bank.get(Documents) };
}

const ask = confirmation['GET rest/corp/document/confirmation/request'];
const check = confirmation['PUT rest/corp/document/confirmation/check/v2'];

test('a document goes out with the right code only, and once', () => {
  const { bank, call, documents } = setUp();
  const enter = (result?: string) => check(call('', { docId: '490401', result }));
  ask(call('doc_id=490401'));
  assert.deepEqual(enter('no'), { success: 'false', message: 'Неверный код', leftAttempts: '2' });
  assert.equal(documents.get('1001', '490401').status, 'new');
  const code = /\d{6}/.exec(bank.messages[0].text)?.[0];
  enter(code);
  assert.equal(documents.get('1001', '490401').status, 'for_send');
  assert.throws(() => enter(code), /уже отправлен/);
});

test('a kind that needs no code goes out with the question', () => {
  const { call, documents } = setUp();
  documents.addKinds({ simple: { withoutCode: true } });
  const document = documents.save('1001', { docType: 'simple' });
  assert.deepEqual(ask(call(`doc_id=${document.id}`)), { type: 'NONE' });
  assert.equal(document.status, 'for_send');
});

test('asking for a commission or a rate saves nothing', () => {
  const { call, documents } = setUp();
  const before = documents.of('1001').length;
  const order = {
    ...documents.get('1001', '490401'),
    id: undefined,
    amount: 2,
    accCurr: '840',
    corrAccCurr: '810',
  };
  const calculate = (mode: string) => savingWithTemplates('doc_platpor')(call(`mode=${mode}`, order));
  assert.partialDeepStrictEqual(calculate('commission'), { success: 'true' });
  assert.partialDeepStrictEqual(calculate('rate'), { payAmount: '185.00' });
  Object.assign(order, { amount: undefined, payAmount: 185, accCurr: '810' });
  assert.partialDeepStrictEqual(calculate('rate'), { amount: '185.00' });
  assert.equal(documents.of('1001').length, before);
});
