import type { Call } from './area.ts';
import { Documents } from './documents.ts';
import { convert } from './rates.ts';

/**
 * The path of a kind: an empty body asks for what a new document needs, a filled one saves the document. With a `mode`
 * the bank only reckons the document's commission or rate.
 */
export function saving(docType: string) {
  return (call: Call): object => {
    const { bank, company, body } = call;
    const documents = bank.get(Documents);
    if (isCalculation(call)) {
      return call.query.get('mode') === 'rate' ? rateOf(call) : commissionOf(call, docType);
    }
    return Object.keys(body ?? {}).length === 0
      ? (documents.kindOf(docType).setup?.(company.id) ?? { docSettings: [] })
      : { id: documents.save(company.id, { docType, ...body }).id };
  };
}

/** The request asks what a document would cost, and must save nothing. */
export function isCalculation({ query }: Partial<Call>): boolean {
  return !!query?.has('mode');
}

function commissionOf({ bank, body, company }: Call, docType: string): object {
  const amount = bank.get(Documents).kindOf(docType).commission?.(body, company.id) ?? 0;
  return {
    success: 'true',
    amount: amount.toFixed(2),
    commissionInfo: amount ? 'По тарифам банка' : 'Без комиссии',
  };
}

/** Without an amount the bank reckons it from what is to arrive. */
function rateOf({ body }: Call): object {
  const { accCurr = 'RUR', corrAccCurr = accCurr, payAmount } = body;
  const asked = body.amount ?? (payAmount ? convert(payAmount, corrAccCurr, accCurr).amount : 0);
  const { amount, base, counter, rate } = convert(asked, accCurr, corrAccCurr);
  return {
    amount: `${asked}`,
    payAmount: amount,
    currRate: rate,
    baseCurrencyISO: base,
    counterCurrencyISO: counter,
  };
}
