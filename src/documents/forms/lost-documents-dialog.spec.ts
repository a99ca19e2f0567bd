import { TestBed } from '@angular/core/testing';
import { BuiltInConfig, applySettings } from '@/core/settings';
import { DocumentModelBase } from '../models/document-model-base';
import { LostDocumentsDialog } from './lost-documents-dialog';

it.each<[string, object, { isOrder?: boolean; ownId?: string }, string]>([
  [
    'a signed payment',
    { signStatus: '2', actions: ['send'] },
    {},
    'Подписан, но не отправлен в банк: если это он, отправьте его в истории.',
  ],
  [
    'a signed payment, when the second is there already',
    { signStatus: '2', actions: ['send'] },
    { ownId: '8' },
    'Подписан, но не отправлен в банк: если это он, отправьте его в истории, а новый там же удалите.',
  ],
  [
    'a signed request, whose page has no button to send it',
    { signStatus: '2', actions: ['send'] },
    { isOrder: true },
    'Подписан, но не отправлен в банк.',
  ],
  [
    'a payment that waits for the second signature',
    { signStatus: '1', actions: ['sign_on_client'] },
    {},
    'Уже подписан: если это он, второй не нужен.',
  ],
  [
    'a payment that the bank has carried out, when the second is there already',
    { signStatus: '2', status: 'end' },
    { ownId: '8' },
    'Уже подписан. Если это он, удалите новый: тот ждёт подписи в истории.',
  ],
])('says what is to be done about %s', (_, record, { isOrder = false, ownId }, advice) => {
  applySettings(BuiltInConfig);
  const document = new DocumentModelBase('qorsaul', 'doc_platpor');
  document.fromDto({ id: '7', status: 'new', ...record });
  document.IsOrder = isOrder;
  const dialog = TestBed.createComponent(LostDocumentsDialog);
  const own = new DocumentModelBase('qorsaul', 'doc_platpor');
  own.Id = ownId;
  const inputs = { documents: [document], own, ownIds: ['7'], place: 'в истории' };
  Object.entries(inputs).forEach(([name, value]) => dialog.componentRef.setInput(name, value));
  dialog.detectChanges();
  expect((dialog.nativeElement as HTMLElement).querySelector('section .text-strong')?.textContent).toBe(
    advice,
  );
});
