/** Options of a field for an account abroad: the word that invoices print before an IBAN is no part of it. */
export const accountAbroad = { regexpReplaceMask: /^(?:IBAN|[^\p{L}\d])+/iu };
