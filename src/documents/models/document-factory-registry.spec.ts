/*
 * Checks that the registry keeps one factory per kind and loads a lazy one only when an answer
 * contains its kind. Answers pass through `loadFactories` before `createDocumentFromDto` reads
 * them.
 */
import { Injectable } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { DocumentFactoryBase, DocumentFactoryRegistry } from './document-factory-registry';
import { DocumentModelBase } from './document-model-base';

class Order extends DocumentModelBase {}

@Injectable({ providedIn: 'root' })
class OrderFactory extends DocumentFactoryBase {
  readonly Types = ['doc_platpor'] as const;

  createModel(): Order {
    return new Order('qorsaul', 'doc_platpor');
  }
}

it('refuses a second factory for a kind', () => {
  const registry = TestBed.inject(DocumentFactoryRegistry);
  registry.add(new OrderFactory());
  // It has to be a new instance: `add` compares by identity and accepts the same factory again.
  expect(() => registry.add(new OrderFactory())).toThrow('doc_platpor');
  expect(() => registry.addLazy(['doc_platpor'], () => Promise.resolve(OrderFactory))).toThrow('doc_platpor');
});

it('loads a factory only for an answer with its kind, and again after a failure', async () => {
  const registry = TestBed.inject(DocumentFactoryRegistry);
  const load = vi.fn().mockRejectedValueOnce(new Error('offline')).mockResolvedValue(OrderFactory);
  const read = (record: object) => firstValueFrom(of({ list: [record] }).pipe(registry.loadFactories()));
  const order = { docType: 'doc_platpor' };
  registry.addLazy(['doc_platpor'], load);
  await read({ docType: 'request_paycontrol_on' });
  expect(load).not.toHaveBeenCalled();
  // The failed load stores no factory, so the kind still counts as missing and the next answer
  // calls `load` again.
  await expect(read(order)).rejects.toThrow('offline');
  await read(order);
  expect(registry.createDocumentFromDto(order)).toBeInstanceOf(Order);
});
