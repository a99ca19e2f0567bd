/*
 * Checks through describe that a change to a document or its files moves its change stamp, and
 * that reading alone doesn't.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Documents } from '../core/documents.ts';
import { openBank } from '../open-bank.ts';
import { Attachments } from './attachments.ts';
import { describe } from './document-view.ts';

test('whatever changes a document moves its stamp, and nothing else does', ({ mock }) => {
  mock.timers.enable({ apis: ['Date', 'setTimeout'], now: new Date('2026-12-28T09:00:00Z') });
  const bank = openBank();
  const documents = bank.get(Documents);
  const { id } = documents.save('1001', {
    docType: 'enquiry_request',
    description: 'Просим справку об оборотах',
  });
  // The clock advances a second before each reading, so a stamp that merely followed the time of
  // reading would fail the equality below.
  const readStamp = () => {
    mock.timers.tick(1000);
    return (describe(bank, documents.get('1001', id)) as { changestamp: string }).changestamp;
  };
  // Order matters: a document is saved before it is signed, signed before it is sent, and ends
  // only after sending.
  const changes: [name: string, change: () => unknown][] = [
    [
      'a save',
      () =>
        documents.save('1001', { id, docType: 'enquiry_request', description: 'Просим справку об остатках' }),
    ],
    ['a file', () => bank.get(Attachments).add(id, new File(['Текст'], 'Договор.txt'))],
    ['a signature', () => documents.sign('1001', id)],
    ['sending', () => documents.send('1001', id)],
    ['its end', () => mock.timers.tick(documents.processing)],
  ];
  for (const [name, change] of changes) {
    const before = readStamp();
    assert.equal(readStamp(), before);
    change();
    assert.ok(readStamp() > before, name);
  }
});
