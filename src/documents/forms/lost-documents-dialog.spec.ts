import { TestBed } from '@angular/core/testing';
import { BuiltInConfig, applySettings } from '@/core/settings';
import { DocumentModelBase } from '../models/document-model-base';
import { LostDocumentsDialog } from './lost-documents-dialog';

it.each([
  [
    'a signed payment',
    { signStatus: '2', actions: ['send'] },
    false,
    'Подписан, но не отправлен в банк: если это он, отправьте его в истории.',
  ],
  [
    'a signed request, whose page has no button to send it',
    { signStatus: '2', actions: ['send'] },
    true,
    'Подписан, но не отправлен в банк.',
  ],
  [
    'a payment that waits for the second signature',
    { signStatus: '1', actions: ['sign_on_client'] },
    false,
    'Уже подписан: если это он, второй не нужен.',
  ],
])('says what is to be done about %s', (_, record, isOrder, advice) => {
  applySettings(BuiltInConfig);
  const document = new DocumentModelBase('qorsaul', 'doc_platpor');
  document.fromDto({ id: '7', status: 'new', ...record });
  document.IsOrder = isOrder;
  const dialog = TestBed.createComponent(LostDocumentsDialog);
  const inputs = { documents: [document], own: document, ownIds: ['7'], place: 'в истории' };
  Object.entries(inputs).forEach(([name, value]) => dialog.componentRef.setInput(name, value));
  dialog.detectChanges();
  expect((dialog.nativeElement as HTMLElement).querySelector('section .text-strong')?.textContent).toBe(
    advice,
  );
});
