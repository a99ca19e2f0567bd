/*
 * Checks how kinds are registered, where they are saved and when their factory is loaded.
 * Registering stores only the options and the loader; the factory itself arrives while an answer
 * passes through `loadFactories`.
 */
import { Injectable } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { ApiPaths } from '@/core/settings';
import { DocumentType } from '../kinds/document-type';
import { DocumentFactoryBase, DocumentKinds } from './document-kinds';
import { DocumentModelBase } from './document-model-base';

class Order extends DocumentModelBase {}

@Injectable({ providedIn: 'root' })
class OrderFactory extends DocumentFactoryBase {
  createModel(): Order {
    return new Order('qorsaul', 'doc_platpor');
  }
}

it('refuses a kind that another feature has', () => {
  const kinds = TestBed.inject(DocumentKinds);
  const add = () => kinds.add({ doc_platpor: {} }, async () => OrderFactory);
  add();
  expect(add).toThrow('doc_platpor');
});

// Only `doc_platpor` is registered here, so its own path wins. The other kinds are looked up in
// `otherPaths`, and one that isn't there gets `CreateDocument` plus a slash and its name.
it.each<[DocumentType, string]>([
  ['doc_platpor', 'document/order'],
  ['transfer_by_phone', 'document/create/pay_transfer_rur'],
  ['request_cancel', 'document/create/request_cancel'],
  ['enquiry_request', 'document/enquiry_req'],
])('saves %s at %s', (kind, path) => {
  const kinds = TestBed.inject(DocumentKinds);
  // The suffix is joined to the endpoint as it is, so any slash between them must be in one of the
  // two.
  kinds.add({ doc_platpor: { path: ['Document', 'order'] } }, async () => OrderFactory);
  expect(kinds.getDocTypeString(kind)).toBe(ApiPaths.ClientRestPath + path);
});

it('loads a factory only for an answer with its kind, and again after a failure', async () => {
  const kinds = TestBed.inject(DocumentKinds);
  const load = vi.fn().mockRejectedValueOnce(new Error('offline')).mockResolvedValue(OrderFactory);
  // The record sits inside a list because kinds are searched for at any depth of the answer.
  const read = (record: object) => firstValueFrom(of({ list: [record] }).pipe(kinds.loadFactories()));
  const order = { docType: 'doc_platpor' };
  kinds.add({ doc_platpor: {} }, load);
  await read({ docType: 'request_paycontrol_on' });
  expect(load).not.toHaveBeenCalled();
  await expect(read(order)).rejects.toThrow('offline');
  await read(order);
  expect(kinds.createDocumentFromDto(order)).toBeInstanceOf(Order);
});
