import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import {
  AbstractConfirmationManager,
  HistoryBaseService,
  SignDocumentService,
  TemplateServiceBase,
} from '@/documents';
import { HistoryService } from '@/history';
import { TestRequests, logInFor } from '@/testing';
import { DictionaryItem, DictionaryService, OrganizationModel, UserService } from '@/user';
import { BeneficiaryModel } from '../document';
import { CurrencyTransferFormHostComponent } from './currency-transfer-form-host';
import { CurrencyTransferFormModel } from './currency-transfer-form-model';
import { TransferPaymentOrderCurrFormManagerService } from './transfer-payment-order-curr-form-manager-service';

it('begins with a saved beneficiary and a contract, and carries all that is filled into a new form', async () => {
  const saved = new BeneficiaryModel();
  saved.fromDto({ id: 5, fullname: 'NORD GMBH', iban: 'DE01', bankSwift: 'HNSADEHH', countryCode: '276' });
  const dictionaries = {
    getDictionary: () => of([new DictionaryItem({ code: '276', intName: 'GERMANY' })]),
    getCurrTimePay: () => of([]),
  };
  TestBed.configureTestingModule({
    providers: [
      new TestRequests(() => ({ debitAccounts: { id: '1', currency: 'USD' } })).providers,
      { provide: SignDocumentService, useValue: { canSign: () => of(true) } },
      { provide: HistoryService, useValue: { getDocument: () => of(saved) } },
      { provide: DictionaryService, useValue: dictionaries },
      { provide: UserService, useValue: { getOrganization: () => of(new OrganizationModel()) } },
      [HistoryBaseService, AbstractConfirmationManager, TemplateServiceBase].map((provide) => ({
        provide,
        useValue: {},
      })),
    ],
  });
  logInFor('1');
  const form = await firstValueFrom(
    TestBed.inject(TransferPaymentOrderCurrFormManagerService).initialize(new CurrencyTransferFormModel(), {
      benId: '5',
      dpNum: '25040012/0881/0000/1/1',
    }),
  );
  form.payAmount.setValue(75);

  const { componentInstance: host, componentRef } = TestBed.createComponent(
    CurrencyTransferFormHostComponent,
  );
  componentRef.setInput('Model', form);
  host.changeFormType();
  await vi.waitFor(() => expect(host.Model()).not.toBe(form));
  expect(host.Model().toModel()?.toDto()).toMatchObject({
    accId: '1',
    payAmount: 75,
    corrFullname: 'NORD GMBH',
    corrAccNumber: 'DE01',
    corrBankSwift: 'HNSADEHH',
    corrCountryCode: '276',
    uniqueContractNumberList: [{ uniqueContractNumber: '250400120881000011' }],
  });
});
