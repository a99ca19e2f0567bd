/*
 * Offers deposit programs with the accounts that suit them, and takes applications to open or
 * close a deposit. An opening application comes either through saving or through openByCode, which
 * fills in the program's terms and saves it with Documents. Both use the type request_open_contr,
 * which kinds ties to the rules of applications.
 */
import type { Area, Call } from '../core/area.ts';
import { Documents } from '../core/documents.ts';
import { saving } from '../core/saving.ts';
import { orderKinds } from '../orders/order-kinds.ts';
import { applications, depositAccounts, programOf } from './applications.ts';
import { programs, takesAmount } from './programs.ts';

/** The deposits on offer, and opening one. */
export const deposits: Area = {
  routes: {
    'GET rest/corp/velk/request/open_deposit/info/products': ({ bank, company }) =>
      depositAccounts(bank, company.id),
    'POST rest/corp/velk/request/open_deposit': saving('request_open_contr'),
    'POST rest/corp/request/process/open_contr': (call) =>
      call.query.get('mode') === 'products' ? productsFor(call) : openByCode(call),
    'POST rest/corp/request/process/close_contr': saving('request_close_contr'),
  },
  dictionaries: { prog_contr_ul: () => programs },
  kinds: (bank) => ({
    request_open_contr: applications(bank),
    request_close_contr: orderKinds(bank)['early_deposit_return'],
  }),
};

/**
 * programOf refuses an unknown program before accounts are listed; its currency then narrows them.
 */
function productsFor({ bank, company, body }: Call): object {
  const { currIsoCode, percentOnAccount, percentOnDeposit } = programOf(body);
  return {
    ...depositAccounts(bank, company.id, currIsoCode),
    percentOnAcc: percentOnAccount,
    percentOnDeposit,
  };
}

/** Such an application names no term and gets the program's own; what is "EMPTY" goes back to where it came from. */
function openByCode({ bank, company, body }: Call): object {
  // Programs may share a code, so list order decides: HANDY with 20000 gives 21, not 22, which has
  // the same amount limits. Without a match progContrId stays undefined, and programOf refuses
  // that.
  const program = programs.find((one) => one.code === body.progCode && takesAmount(one, Number(body.amount)));
  const account = (number: string) => (number === 'EMPTY' ? body.accNumber : number);
  const { id, docModule, docType } = bank.get(Documents).save(company.id, {
    docType: 'request_open_contr',
    progContrId: program?.id,
    progValidDay: program?.validDay,
    percentPaymentType: program?.percentPaymentTypes[0].percentPaymentType,
    amount: body.amount,
    ignoreWarnings: body.ignoreWarnings,
    accId: body.accNumber,
    endAccId: account(body.endAccNumber),
    percentAccId: account(body.percentAccNumber),
  });
  return { id, docModule, docType };
}
