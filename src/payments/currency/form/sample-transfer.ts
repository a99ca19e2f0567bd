import { CurrencyTransferModel } from '../document';

/** What testers fill the form with. */
export function createSampleTransfer(accId = ''): CurrencyTransferModel {
  const transfer = new CurrencyTransferModel();
  transfer.fromDto({
    accId,
    corrFullname: 'FJORD SEEDS AS',
    corrAccNumber: 'NO9386011117947',
    corrCountryCode: '578',
    corrPlace: 'Bergen',
    corrAddress: 'corrAddress',
    corrBankSwift: 'FJRDNOKK',
    employeeFio: 'test',
    employeePhone: '99999999999',
    amount: 77,
    payAmount: 88,
    chargesType: 'BEN',
    urgenttype: '0',
    description: 'description',
    isMultiCurr: false,
    isOurBank: 'false',
    additionalInfo: 'additionalInfo',
    address: 'address',
    fullname: 'fullname',
  });
  return transfer;
}
