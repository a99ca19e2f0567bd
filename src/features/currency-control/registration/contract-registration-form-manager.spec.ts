import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { AbstractConfirmationManager, HistoryBaseService, SignDocumentService } from '@/documents';
import { ProductService } from '@/products';
import { TestRequests } from '@/testing';
import { DictionaryService } from '@/user';
import { CurrencyControlService } from '../service/currency-control-service';
import { ContractRegistrationFormManager } from './contract-registration-form-manager';
import { ContractRegistrationFormModel } from './contract-registration-form-model';
import { ContractDetailsModel } from './contract-registration-model';

it('begins a new application with a contract that is given', async () => {
  const provided: [unknown, object][] = [
    [SignDocumentService, { canSign: () => of(true) }],
    [HistoryBaseService, {}],
    [AbstractConfirmationManager, {}],
    [ProductService, { getAccountList: () => of([]) }],
    [DictionaryService, { requireDictionary: () => of([]) }],
    [CurrencyControlService, { getEntitledPerson: () => of([]) }],
  ];
  TestBed.configureTestingModule({
    providers: [
      new TestRequests(() => ({})).providers,
      provided.map(([provide, useValue]) => ({ provide, useValue })),
    ],
  });
  const contract = new ContractDetailsModel();
  contract.fromDto({ id: '7', conNumber: '14/25', conAmount: '1000' });
  const form = new ContractRegistrationFormModel(false, false);
  await firstValueFrom(TestBed.inject(ContractRegistrationFormManager).initialize(form, { contract }));
  expect(form.toModel()).toMatchObject({ ContractNumber: '14/25', ContractAmount: 1000 });
  expect(form.Id).toBeUndefined();
});
