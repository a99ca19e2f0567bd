import { TestBed } from '@angular/core/testing';
import { DocumentFormFactoryRegistry, PaymentFormSettings } from '@/documents';
import {
  TransferPaymentOrderFormComponent,
  TransferPaymentOrderFormManagerService,
  TransferPaymentOrderFormModel,
} from '@/payments/forms';
import { PaymentOrderModelBase } from '@/payments/orders';
import {
  SelfTransferFormModel,
  TransferPaymentOrderSelfFormManagerService,
  TransferSelfFormComponent,
} from '@/payments/own-accounts';
import { joinCabinet } from './cabinet';

const usual = [TransferPaymentOrderFormComponent, 'usual', TransferPaymentOrderFormModel];
const own = [TransferSelfFormComponent, 'own', SelfTransferFormModel];

it.each<readonly [string, boolean, unknown[]]>([
  ['SELF', true, own],
  ['SELF', false, usual],
  ...['UL', 'IP', 'FL', 'NALOG', 'TAMOZH', 'BUDGET', 'GIS_GMP', 'NALOG_THIRD_PARTY', ''].map(
    (corrType) => [corrType, true, usual] as const,
  ),
])(
  'finds the form of an order to %s (own transfers apart: %s)',
  async (corrType, useCorrTypeSelf, expected) => {
    PaymentFormSettings.setOptions({ form: { useCorrTypeSelf } });
    TestBed.configureTestingModule({
      providers: [
        { provide: TransferPaymentOrderFormManagerService, useValue: 'usual' },
        { provide: TransferPaymentOrderSelfFormManagerService, useValue: 'own' },
      ],
    });
    TestBed.runInInjectionContext(joinCabinet);
    const registry = TestBed.inject(DocumentFormFactoryRegistry);
    const order = new PaymentOrderModelBase();
    order.fromDto({ corrType });
    expect([
      await registry.getFormForDocument(order),
      await registry.getFormManager(order),
      (await registry.createForm(order))?.constructor,
    ]).toEqual(expected);
  },
);
