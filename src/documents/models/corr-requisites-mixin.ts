import { plainText, readFields, under, writeFields } from '../fields';
import { matchAccType } from '../payees/account-kind';
import { ContragentType } from '../payees/contragent-type';

const written = under(plainText, {
  CorrAccNumber: 'corrAccNumber',
  CorrBankBik: 'corrBankBik',
  CorrCardNumber: 'corrCardNumber',
  CorrPhone: 'corrPhone',
  CorrAccId: 'corrAccId',
  CorrBankRuAccId: 'corrBankRuAccId',
});

/**
 * The payee's fields under the bank's keys. The payee itself writes its INN and KPP; the other fields come from the
 * bank only.
 */
const keys = {
  ...written,
  ...under(plainText, {
    CorrInn: 'corrInn',
    CorrKpp: 'corrKpp',
    CorrBankName: 'corrBankName',
    CorrBankCorrAccount: 'corrBankCorrAccount',
  }),
};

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
    Object.assign(this, readFields(document, keys));
    this.NdsTypeId = parseInt(`${ndsTypeId}`, 10) || undefined;
  }

  toDocumentDto(document: Record<string, unknown>): void {
    Object.assign(document, writeFields(this, written), { ndsTypeId: this.NdsTypeId });
  }
}
