import { provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { DocumentFactoryRegistry, DocumentModelBase, DocumentType, describeDocument } from '@/documents';
import { appConfig } from './app-config';
import { startCabinetServices } from './cabinet-services';
import { applyOwnSettings } from './own-settings';

it('every document says who is paid, or what it is', async () => {
  applyOwnSettings();
  TestBed.configureTestingModule({ providers: [...appConfig.providers, provideHttpClientTesting()] });
  TestBed.runInInjectionContext(startCabinetServices);
  const registry = TestBed.inject(DocumentFactoryRegistry);
  const records = Object.keys(DocumentType)
    // Requisites that nobody signs.
    .filter((docType) => docType !== 'beneficiary')
    .map((docType) => ({ docType, corrFullname: 'ООО "Лес"' }));
  const read = await firstValueFrom(of(records).pipe(registry.loadFactories()));
  const nameless = read
    .map((record) => registry.createDocumentFromDto(record))
    // Kinds that the app doesn't know have a plain model.
    .filter((document) => document.constructor !== DocumentModelBase && !describeDocument(document).title)
    .map(({ DocType }) => DocType);
  expect(nameless).toEqual([]);
  // Loads the factories of all features.
}, 60_000);
