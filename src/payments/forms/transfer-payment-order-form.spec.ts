import { TestBed } from '@angular/core/testing';
import { addDays } from 'date-fns';
import { DateUtils } from '@/core/utilities';
import { BuiltInConfig, applySettings } from '@/core/settings';
import { ContragentType } from '@/documents';
import {
  capital,
  accountOf,
  gardenAccounts,
  orderSetup,
  taxAccount,
  treasury,
} from '@/testing/payment-order';
import { PaymentOrderModelBase } from '../orders';
import type { FormKind } from './form-kinds';
import { TransferPaymentOrderFormComponent } from './transfer-payment-order-form';
import { TransferPaymentOrderFormManagerService } from './transfer-payment-order-form-manager-service';
import { TransferPaymentOrderFormModel } from './transfer-payment-order-form-model';

const { UL, NALOG } = ContragentType;

const toGarden = {
  corrFullname: 'ООО "Сад"',
  corrInn: '7722610939',
  corrKpp: '772201001',
  corrAccNumber: gardenAccounts[0],
  corrBankBik: capital,
};
const tax = {
  corrFullname: 'Казначейство',
  corrInn: '7727406020',
  corrKpp: '770801001',
  corrAccNumber: taxAccount,
  corrBankBik: treasury,
  corrBankRuAccId: '1',
  stat: '01',
  kbk: '18201061201010000510',
  okato: '45381000',
  ground: 'ТП',
  tax1: '0',
  taxdocnum: '0',
  taxdocdate: '0',
};

beforeEach(() =>
  TestBed.configureTestingModule({
    providers: [{ provide: TransferPaymentOrderFormManagerService, useValue: {} }],
  }),
);

/** What the form shows of an order that is repeated. */
async function draw(kind: FormKind, record: object): Promise<string> {
  applySettings(BuiltInConfig);
  const form = new TransferPaymentOrderFormModel();
  form.initialize(orderSetup(kind));
  const order = new PaymentOrderModelBase();
  order.fromDto(record);
  form.fromModel(order);
  const fixture = TestBed.createComponent(TransferPaymentOrderFormComponent);
  fixture.componentRef.setInput('Model', form);
  await fixture.whenStable();
  return (fixture.nativeElement as HTMLElement).textContent;
}

it.each<[string, FormKind, object, object, RegExp]>([
  ['another type', UL, toGarden, { sendtype: '4' }, /Вид платежа/],
  ['a later day', UL, toGarden, { docDate: DateUtils.toIsoDate(addDays(new Date(), 3)) }, /Дата платежа/],
  ['a code', UL, toGarden, { uin: '12345678901234567890' }, /Код \(22\)/],
  ['a kind of income', UL, toGarden, { revenueTypeCode: '1' }, /Код \(22\)/],
  ['a notice', UL, toGarden, { notifyReceiverEnabled: 'true' }, /Уведомить об оплате/],
  [
    'a former account',
    UL,
    toGarden,
    { corrFullname: 'САД ООО', corrAccNumber: accountOf('40702', capital, '9') },
    /другой счёт/,
  ],
  ['a period', NALOG, tax, { tax1: 'МС', tax2: '03', tax3: '2026' }, /Налоговый период/],
])(
  'shows of a repeated order %s, and nothing where that is as usual',
  async (_, kind, usual, special, shown) => {
    expect(await draw(kind, usual)).not.toMatch(shown);
    expect(await draw(kind, { ...usual, ...special })).toMatch(shown);
  },
);
