import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { NavController } from '@ionic/angular';
import { EMPTY, of } from 'rxjs';
import { SelfTransferFormModel, TransferPaymentOrderSelfFormManagerService } from '@/payments/own-accounts';
import { provideTestPhone } from '@/testing';
import { orderSetup } from '@/testing/payment-order';
import { ContragentType } from '@/documents';
import { CompanyFollower } from '@/user';
import { CatchUp } from '@/user/presence';
import { OwnAccountsTransferPage } from './own-accounts-transfer-page';

const info = '/cabinet/operations/payment-order/info/8';

it.each([
  ['a transfer that is sent goes on to its page', 'sent', false, undefined, [info], '8'],
  ['one that is signed but not sent stays, and is locked', 'unsent', false, undefined, [], '8'],
  ['with "Создать ещё" it begins anew where it is', 'sent', true, undefined, [], undefined],
  ['and leaves a template behind', 'sent', true, '3', ['/cabinet/operations/my-accounts'], '8'],
])('%s', async (_, result, createAnother, templateId, pages, id) => {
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
      return Promise.resolve({ action: 'save_and_sign', result });
    },
  };
  TestBed.configureTestingModule({
    providers: [
      provideRouter([]),
      provideTestPhone({}),
      { provide: CatchUp, useValue: { onStart: EMPTY } },
      { provide: CompanyFollower, useValue: { keepTyped: () => undefined } },
      { provide: NavController, useValue: { navigateForward: (url: string) => opened.push(url) } },
      { provide: TransferPaymentOrderSelfFormManagerService, useValue: manager },
    ],
  });
  const page = TestBed.runInInjectionContext(() => new OwnAccountsTransferPage());
  page.data.load();
  await page.submit('save_and_sign');
  expect([opened, form.Id, form.amount.Readonly]).toEqual([pages, id, result === 'unsent']);
});
