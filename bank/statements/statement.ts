import type { Entry } from '../core/ledger.ts';

/** What moved on an account from one day to another. */
export interface Statement {
  id: string;
  companyId: string;
  account: string;
  currency: string;
  from: Date;
  to: Date;
  opening: number;
  closing: number;
  credited: number;
  debited: number;
  /** Newest first. */
  lines: Entry[];
}
