import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { NavController } from '@ionic/angular';
import { of } from 'rxjs';
import { SelfTransferFormModel, TransferPaymentOrderSelfFormManagerService } from '@/payments/own-accounts';
import { provideTestPhone } from '@/testing';
import { orderSetup } from '@/testing/payment-order';
import { ContragentType } from '@/documents';
import { OwnAccountsTransferPage } from './own-accounts-transfer-page';

it.each([
  ['goes on to the transfer', false, undefined, ['/cabinet/operations/payment-order/info/8'], '8'],
  ['with "Создать ещё" begins anew where it is', true, undefined, [], undefined],
  ['with "Создать ещё" leaves a template behind', true, '3', ['/cabinet/operations/my-accounts'], '8'],
])('after sending %s', async (_, createAnother, templateId, pages, id) => {
  const form = new SelfTransferFormModel();
  form.initialize(orderSetup(ContragentType.UL));
  form.createAnother.setValue(createAnother);
  form.TemplateId = templateId;
  const opened: string[] = [];
  const manager = {
    initialize: () => of(form),
    loadDefaultValue: () => {},
    applyAndTell: () => {
      form.Id = '8';
      return Promise.resolve({ action: 'save_and_sign', result: 'sent' });
    },
  };
  TestBed.configureTestingModule({
    providers: [
      provideRouter([]),
      provideTestPhone({}),
      { provide: NavController, useValue: { navigateForward: (url: string) => opened.push(url) } },
      { provide: TransferPaymentOrderSelfFormManagerService, useValue: manager },
    ],
  });
  const page = TestBed.runInInjectionContext(() => new OwnAccountsTransferPage());
  page.data.load();
  await page.submit('save_and_sign');
  expect([opened, form.Id]).toEqual([pages, id]);
});
