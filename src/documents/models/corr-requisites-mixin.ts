import { matchAccType } from '../payees/account-kind';
import { ContragentType } from '../payees/contragent-type';
import { readTexts, writeTexts } from '../payees/text-fields';

const written = {
  CorrAccNumber: 'corrAccNumber',
  CorrBankBik: 'corrBankBik',
  CorrCardNumber: 'corrCardNumber',
  CorrPhone: 'corrPhone',
  CorrAccId: 'corrAccId',
  CorrBankRuAccId: 'corrBankRuAccId',
} as const;

/**
 * The payee's fields under the bank's keys. The payee itself writes its INN and KPP; the other fields come from the
 * bank only.
 */
const keys = {
  ...written,
  CorrInn: 'corrInn',
  CorrKpp: 'corrKpp',
  CorrBankName: 'corrBankName',
  CorrBankCorrAccount: 'corrBankCorrAccount',
} as const;

/** Where a document's money goes: the payee's account and bank. */
export class CorrRequisitesMixin {
  CorrAccNumber?: string;
  CorrBankBik?: string;
  CorrCardNumber?: string;
  CorrPhone?: string;
  CorrAccId?: string;
  CorrBankRuAccId?: string;
  CorrInn?: string;
  CorrKpp?: string;
  CorrBankName?: string;
  CorrBankCorrAccount?: string;
  /** How VAT is reckoned. */
  NdsTypeId?: number;

  get AccType(): ContragentType {
    return matchAccType(this.CorrAccNumber, this.CorrBankBik);
  }

  fromDocumentDto(document: object): void {
    const { ndsTypeId } = document as { ndsTypeId?: unknown };
    Object.assign(this, readTexts(document, keys));
    this.NdsTypeId = parseInt(`${ndsTypeId}`, 10) || undefined;
  }

  toDocumentDto(document: Record<string, unknown>): void {
    Object.assign(document, writeTexts(this, written), { ndsTypeId: this.NdsTypeId });
  }
}
