import type { Entry } from '../core/ledger.ts';
import type { Company } from '../core/users.ts';

/** What moved on an account from one day to another. */
export interface Statement {
  id: string;
  holder: Company;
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
