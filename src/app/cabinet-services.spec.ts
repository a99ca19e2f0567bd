import { provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { Routes } from '@angular/router';
import { firstValueFrom, of } from 'rxjs';
import {
  DocumentKinds,
  DocumentModelBase,
  DocumentType,
  describeDocument,
  getPaymentParams,
} from '@/documents';
import { HistoryMergeItem, TransactionHistoryItem } from '@/history';
import { appConfig } from './app-config';
import { cabinetRoutes } from './cabinet-routes';
import { startCabinetServices } from './cabinet-services';
import { applyOwnSettings } from './own-settings';

beforeEach(() => {
  applyOwnSettings();
  TestBed.configureTestingModule({ providers: [...appConfig.providers, provideHttpClientTesting()] });
  TestBed.runInInjectionContext(startCabinetServices);
});

async function read(records: readonly object[]): Promise<DocumentModelBase[]> {
  const kinds = TestBed.inject(DocumentKinds);
  const answer = await firstValueFrom(of(records).pipe(kinds.loadFactories()));
  return answer.map((record) => kinds.createDocumentFromDto(record));
}

const kinds = Object.keys(DocumentType);

it('every document says who is paid, or what it is', async () => {
  // Requisites that nobody signs.
  const signed = kinds.filter((docType) => docType !== 'beneficiary');
  const documents = await read(signed.map((docType) => ({ docType, corrFullname: 'ООО "Лес"' })));
  const nameless = documents
    // Kinds that the app doesn't know have a plain model.
    .filter((document) => document.constructor !== DocumentModelBase && !describeDocument(document).title)
    .map(({ DocType }) => DocType);
  expect(nameless).toEqual([]);
  // Loads the factories of all features.
}, 60_000);

it('whatever has a form can be repeated or changed there', async () => {
  const records = [
    ...kinds.map((docType) => ({ docType })),
    ...['reqAQR', 'reqSP'].map((typeCode) => ({ docType: 'client_request', typeCode })),
  ];
  const documents = await read(
    records.map((record) => ({ id: '1', actions: ['update', 'create'], ...record })),
  );
  const offered: Record<string, string> = {};
  const missing: string[] = [];
  for (const document of documents.filter(({ formPage }) => formPage)) {
    const { Actions } = new TransactionHistoryItem(new HistoryMergeItem(document));
    offered[document.formPage!] = Actions.map(({ Title }) => Title).join();
    for (const { Action } of Actions) {
      const [, ...address] = getPaymentParams(document, Action === 'update' ? 'update' : 'repeat')!;
      if (!(await hasPage(cabinetRoutes, address))) {
        missing.push(address.join('/'));
      }
    }
  }
  expect(missing).toEqual([]);
  expect(Object.entries(offered).filter(([, titles]) => !titles)).toEqual([]);
  expect(offered).toMatchObject({
    'acquiring/connection': 'Повторить операцию',
    'operations/payment-order-rub': 'Редактировать,Повторить операцию',
    'sample-document': 'Редактировать,Повторить операцию',
  });
}, 60_000);

/** Whether one of the routes leads to a page at this address. */
async function hasPage(routes: Routes, address: readonly string[]): Promise<boolean> {
  for (const { path = '', matcher, redirectTo, children, loadChildren } of routes) {
    const parts = path.split('/').filter(Boolean);
    const isOnTheWay = parts.every((part, index) => part === address[index] || part.startsWith(':'));
    if (matcher || redirectTo !== undefined || !isOnTheWay || parts.length > address.length) {
      continue;
    }
    const rest = address.slice(parts.length);
    const below = children ?? ((await loadChildren?.()) as Routes | undefined);
    if (below ? await hasPage(below, rest) : rest.length === 0) {
      return true;
    }
  }
  return false;
}
