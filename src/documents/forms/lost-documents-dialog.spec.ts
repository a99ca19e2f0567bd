import { TestBed } from '@angular/core/testing';
import { DocumentModelBase } from '../models/document-model-base';
import { LostDocumentsDialog } from './lost-documents-dialog';

/** The dialog with one document, as the user sees it. */
function show(record: object, ownId?: string): HTMLElement {
  const document = new DocumentModelBase('qorsaul', 'doc_platpor');
  document.fromDto({ id: '7', status: 'new', ...record });
  const own = new DocumentModelBase('qorsaul', 'doc_platpor');
  own.Id = ownId;
  const dialog = TestBed.createComponent(LostDocumentsDialog);
  const inputs = { documents: [document], own, ownIds: ['7'], place: 'в истории' };
  Object.entries(inputs).forEach(([name, value]) => dialog.componentRef.setInput(name, value));
  dialog.detectChanges();
  return dialog.nativeElement as HTMLElement;
}

it.each<[string, object, string | undefined, string]>([
  [
    'a signed payment',
    { signStatus: '2', actions: ['send'] },
    undefined,
    'Подписан, но не отправлен в банк: если это он, отправьте его в истории.',
  ],
  [
    'a signed payment, when the second is there already',
    { signStatus: '2', actions: ['send'] },
    '8',
    'Подписан, но не отправлен в банк: если это он, отправьте его в истории, а новый там же удалите.',
  ],
  [
    'a signed payment that the user may not send',
    { signStatus: '2', actions: ['view'] },
    undefined,
    'Подписан, но не отправлен в банк.',
  ],
  [
    'a payment that waits for the second signature',
    { signStatus: '1', actions: ['sign_on_client'] },
    undefined,
    'Уже подписан: если это он, второй не нужен.',
  ],
  [
    'a payment that the bank has carried out, when the second is there already',
    { signStatus: '2', status: 'end' },
    '8',
    'Уже подписан. Если это он, удалите новый: тот ждёт подписи в истории.',
  ],
])('says what is to be done about %s', (_, record, ownId, advice) => {
  expect(show(record, ownId).querySelector('section .text-strong')?.textContent).toBe(advice);
});

it.each([
  [[], false],
  [[{ id: '1', fileName: 'Акт.pdf' }], true],
])('says of a document with the files %j whether any may stay', (attachments, mayStay) => {
  const text = show({ signStatus: '0', attachments }).textContent;
  expect(text).toContain('в документе будет то, что сейчас в форме.');
  expect(text.includes('Вложения, которых в этой форме не было, останутся.')).toBe(mayStay);
});
