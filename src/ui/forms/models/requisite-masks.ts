import type { MaskOptions } from './mask-options';

// People paste whole messages with requisites, in which several numbers are as long: each mask says how its own looks.

/**
 * An account names its currency in the middle: the ruble (643 at treasuries), dollar, euro or yuan. So do the bank's
 * own (301…) and the treasury's (40102…), but they aren't the payee's. UINs of fines and taxes may have such digits by
 * chance; most of them begin with 1, and an account never does.
 */
export const accountMask: MaskOptions = {
  mask: '9'.repeat(20),
  likely: /^(?!301|40102)[02-9]\d{4}(?:810|643|840|978|156)/,
};

/** A KBK ends in the kind of income: 110 is a tax, 140 a fine. The accounts of treasuries never end so. */
export const kbkMask: MaskOptions = { mask: '9'.repeat(20), likely: /[145][1-8]0$/ };

/** A KPP ends in the reason for it, mostly 01, and a number from 001 on. In the BIKs of banks that begins at 050. */
export const kppMask: MaskOptions = { mask: '9'.repeat(9), likely: /(?:01|4[345]|5[01])0[0-4]\d$/ };
