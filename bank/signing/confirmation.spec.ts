import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Call } from '../core/area.ts';
import { Documents } from '../core/documents.ts';
import { Users } from '../core/users.ts';
import type { User } from '../core/users.ts';
import { openBank } from '../open-bank.ts';
import { savingWithTemplates } from '../templates/saving-with-templates.ts';
import { Certificates } from './certificates.ts';
import { confirmation } from './confirmation.ts';
import { Signatures, signatures } from './signing.ts';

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

test('a code serves only what its SMS said', () => {
  const { bank, call, documents } = setUp();
  const user = bank.get(Users).byLogin('ivanova')!;
  const [{ id: certId }] = bank.get(Certificates).of(user);
  const named = { certId, docId: '490401', docModule: 'qorsaul', docType: 'doc_platpor' };
  const sign = (body: object) =>
    signatures['POST rest/corp/document/sign/v2']({ ...call('', { ...named, ...body }), user });
  const lastCode = () => /\d{6}/.exec(bank.messages[0].text)?.[0];
  ask(call('doc_id=490401'));
  const confirmationCode = lastCode();
  sign({});
  const signingCode = lastCode();
  documents.save('1001', { ...documents.get('1001', '490401'), amount: 480_600 });

  assert.throws(() => check(call('', { docId: '490401', result: confirmationCode })), /не запрашивался/);
  assert.throws(() => sign({ inputCode: signingCode }), /больше не действует/);
  sign({});
  sign({ inputCode: lastCode() });
  assert.equal(documents.get('1001', '490401').signStatus, 2);
});

test('two who sign at the same time have a code each', () => {
  const { bank, call, documents } = setUp();
  const document = documents.get('1001', '490401');
  const named = { docId: document.id, docModule: 'qorsaul', docType: 'doc_platpor' };
  const signers = ['ivanova', 'petrov'].map((login) => {
    const user = bank.get(Users).byLogin(login)!;
    const [{ id: certId }] = bank.get(Certificates).of(user);
    const sign = (inputCode?: string) => {
      const request = { ...call('', { ...named, certId, inputCode }), user };
      request.company = { ...request.company, signatures: 2 };
      signatures['POST rest/corp/document/sign/v2'](request);
    };
    sign();
    return { sign, code: /\d{6}/.exec(bank.messages[0].text)?.[0] };
  });
  signers.forEach(({ sign, code }) => sign(code));
  assert.deepEqual(document.signedBy, ['ivanova', 'petrov']);
});

test('a signature is taken back only by who has given it', () => {
  const { bank, call, documents } = setUp();
  const [signer, colleague] = ['ivanova', 'petrov'].map((login) => bank.get(Users).byLogin(login)!);
  const document = documents.get('1001', '490401');
  const [certificate] = bank.get(Certificates).of(signer);
  bank.get(Signatures).add({ ...call(''), user: signer }, document, certificate);
  const [{ id }] = bank.get(Signatures).of(document.id);
  const takeBack = (user: User, inputCode?: string) => {
    const request = call(`sign_id=${id}`, { id: document.id, inputCode });
    signatures['POST rest/corp/document/signature/delete']({ ...request, user });
  };
  assert.throws(() => takeBack(colleague), /удалить нельзя/);
  assert.equal(document.signStatus, 2);
  takeBack(signer);
  takeBack(signer, /\d{6}/.exec(bank.messages[0].text)?.[0]);
  assert.deepEqual([document.signStatus, bank.get(Signatures).of(document.id)], [0, []]);
});

test('a kind that needs no code goes out with the question', () => {
  const { call, documents } = setUp();
  documents.addKinds({ simple: { title: 'Заявка', withoutCode: true } });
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
