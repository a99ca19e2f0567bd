import { cleanDto } from '@/core/utilities';
import { plainText, readFields, under, writeFields } from '../fields';
import { matchAccType } from './account-kind';
import { ContragentType } from './contragent-type';

const keys = under(plainText, {
  Id: 'id',
  CorrAccNumber: 'corrAccNumber',
  CorrBankBik: 'corrBankBik',
  BankName: 'bankName',
  BankCorrAccount: 'bankCorrAccount',
});

/** One account of a counterparty. */
export class ContragentAccount {
  Id?: string;
  CorrAccNumber?: string;
  CorrBankBik?: string;
  BankName?: string;
  BankCorrAccount?: string;
  /** The payee's main account, as the directory marks it. */
  CorrAccPrimary = false;
  Deleted = false;
  /** The last account of a counterparty stays; only the phone knows this. */
  NoDelete = false;

  constructor(record?: object) {
    if (record) {
      const { corrAccPrimary, deleted } = record as Record<string, unknown>;
      Object.assign(this, readFields(record, keys));
      this.CorrAccPrimary = `${corrAccPrimary}` === 'true';
      this.Deleted = `${deleted}` === 'true';
    }
  }

  get AccType(): ContragentType {
    return matchAccType(this.CorrAccNumber, this.CorrBankBik);
  }

  toDto(): object {
    return cleanDto({
      ...writeFields(this, keys),
      corrAccPrimary: this.CorrAccPrimary,
      deleted: this.Deleted,
    });
  }
}
