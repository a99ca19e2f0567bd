/*
 * Checks what a model makes of a bank record: which actions it still offers and which date it
 * sends back when saved.
 */
import { DocumentModelBase } from './document-model-base';
import { OrderDocumentModel } from './order-document-model';

const actions = ['print', 'delete', 'update'];

// Any signature, even a partial one, takes "delete" away. Without a `status` the model has no
// state to check, so the third case keeps all three actions.
it.each([
  ['a document without signatures', { status: 'new', signStatus: '0' }, actions],
  ['a partly signed one', { status: 'new', signStatus: '1' }, ['print', 'update']],
  ['one of unknown state', {}, actions],
])('offers for %s what can be done with it', (_, state, offered) => {
  const document = new DocumentModelBase('qorsaul', 'mail2bank');
  document.fromDto({ id: 7, actions, ...state });
  expect(document.Actions).toEqual(offered);
});

it('never offers to change a request', () => {
  const request = new OrderDocumentModel('cash_order');
  request.fromDto({ actions: ['show_receipt', ...actions] });
  expect(request.Actions).toEqual(['print', 'delete']);
});

// `docDate` goes before the creation stamp, which loses its time when it stands in.
it.each([
  [{ docDate: '2026-03-05', createstamp: '2026-03-04T10:00:00' }, '2026-03-05'],
  [{ createstamp: '2026-03-04T10:00:00' }, '2026-03-04'],
  [{}, undefined],
])('dates a document with %j: %s', (record, docDate) => {
  const document = new DocumentModelBase('qorsaul', 'mail2bank');
  document.fromDto(record);
  expect(document.toDto()['docDate']).toBe(docDate);
});
