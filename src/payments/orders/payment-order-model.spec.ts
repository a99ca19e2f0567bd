import { ContragentType, PaymentFormSettings } from '@/documents';
import { PaymentOrderModelBase } from './payment-order-model';

function read(record: object): PaymentOrderModelBase {
  const order = new PaymentOrderModelBase();
  order.fromDto(record);
  return order;
}

it('comes back from the bank as it was sent', () => {
  const sent = {
    corrType: 'NALOG',
    sendtype: '4',
    urgenttype: '3',
    ndsTypeId: 4084,
    uin: '0',
    vk2: '2026-03-01',
    notifyReceiverEnabled: 'true',
    thirdPartyPayment: 'false',
    payNalogCorr: 'true',
    paymentCode: '1',
    creditContractNum: 'not null',
    corrInn: '7727406020',
    inn: '7702001884',
  };
  expect(read(sent).toDto()).toMatchObject(sent);
  expect(read(sent).CorrType).toBe(ContragentType.NALOG);
});

it.each([
  [{}, '1', '5', false],
  [{ sendtype: '', urgenttype: '', notifyReceiverEnabled: 'TRUE' }, '1', '5', false],
  [{ sendtype: 'L', urgenttype: '1', notifyReceiverEnabled: 'true' }, 'L', '1', true],
])('%j keeps the usual way where nothing is said', (record, sendtype, urgenttype, notify) => {
  expect(read(record)).toMatchObject({
    Sendtype: sendtype,
    Urgenttype: urgenttype,
    NotifyReceiverEnabled: notify,
  });
});

it('leaves at the bank nothing that a changed order says no more, but all that no form asks for', () => {
  const gone = { revenueTypeCode: '1', creditContractNum: 'КД-1', kbk: '182' };
  const other = { opertype: '01', cis: '5', docNumber: '17', vk2: '2026-03-01', vk3: '1' };
  const save = (id?: string) => {
    const body = JSON.stringify(Object.assign(new PaymentOrderModelBase(), { Id: id }).toDto());
    return { ...gone, ...other, ...(JSON.parse(body) as object) };
  };
  const emptied = { revenueTypeCode: '', creditContractNum: '', kbk: '' };
  expect(save('7')).toMatchObject({ ...emptied, ...other });
  expect(save()).toMatchObject(gone);
});

it("names one of the company's own accounts by its id alone", () => {
  const order = read({ corrAccId: '7', corrInn: '1', corrKpp: '2', corrAccNumber: '3', corrBankBik: '4' });
  const keys = Object.keys(order.toDto());
  expect(order.toDto()['corrAccId']).toBe('7');
  expect(keys.filter((key) => /^corr(Inn|Kpp|AccNumber|BankBik)$/.test(key))).toEqual([]);
});

it('says that there is no payee account where none is needed', () => {
  expect(read({}).toDto()['corrAccNumber']).toBeUndefined();
  PaymentFormSettings.setOptions({ form: { unrequiredCorrAccNumberForRur: true } });
  expect(read({}).toDto()['corrAccNumber']).toBeNull();
  PaymentFormSettings.setOptions({ form: { unrequiredCorrAccNumberForRur: false } });
});
