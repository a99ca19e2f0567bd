/*
 * Makes statements from the ledger, keeps them in memory and serves them as JSON or files. A
 * request for accounts and dates goes through Statements.make, which stores each result; its id
 * goes out in the JSON, and the print routes later find it by that id through named. So a
 * statement has to be made before it can be printed, and bank.get must give the same Statements to
 * both calls. The 1C routes make their own statements, and orderOf reads the ledger directly. Each
 * path compares the owner with the asking company.
 */
import { Refusal, asSent } from '../bank.ts';
import type { Answer, Bank } from '../bank.ts';
import type { Call, Routes } from '../core/area.ts';
import { isoDay } from '../core/days.ts';
import { Ledger } from '../core/ledger.ts';
import type { Entry, Party } from '../core/ledger.ts';
import { requisites } from '../core/parties.ts';
import { ownBank } from '../core/requisites.ts';
import { Accounts } from '../products/accounts.ts';
import { bookkeepingFile } from './bookkeeping-file.ts';
import type { Statement } from './statement.ts';
import { toCsv, toRtf, toSignedCsv, toTxt } from './text-files.ts';

/** The statements that were asked for: they are printed by their ids. */
export class Statements {
  private readonly all = new Map<string, Statement>();
  private readonly bank: Bank;

  constructor(bank: Bank) {
    this.bank = bank;
  }

  /** The statements of the accounts and deposits among the products; cards and credits have none of their own. */
  make({ company, query }: Call): Statement[] {
    const { accounts, deposits, cards, credits, lines } = this.bank.get(Accounts);
    const withStatement = [...accounts, ...deposits];
    // Cards, credits and lines are included so that the company's own ones are recognized and then
    // skipped below, while an unknown id is refused.
    const products = [...withStatement, ...cards, ...credits, ...lines];
    // With a time and no zone the string is read as local midnight; a date alone would be read as
    // UTC and could shift the day.
    const [from, to] = ['begin_date', 'end_date'].map((name) => new Date(`${query.get(name)}T00:00`));
    return (query.get('acc_id_list') ?? '')
      .split(';')
      .map((wanted) => {
        const product = products.find(({ id }) => id === wanted);
        // An unknown id and one of another company get the same refusal. One such id refuses the
        // whole list.
        if (product?.companyId !== company.id) {
          throw new Refusal('2201', 'Счет не найден');
        }
        return product;
      })
      .filter((product) => withStatement.some(({ id }) => id === product.id))
      .map(({ number, currency }) => this.add({ holder: company, account: number, currency, from, to }));
  }

  get(companyId: string, id: string): Statement {
    const statement = this.all.get(id);
    // A missing statement gives undefined here, which differs from the company's id, so it is
    // refused just like a foreign one.
    if (statement?.holder.id !== companyId) {
      throw new Refusal('2301', 'Выписка не найдена');
    }
    return statement;
  }

  private add(asked: Pick<Statement, 'holder' | 'account' | 'currency' | 'from' | 'to'>): Statement {
    const ledger = this.bank.get(Ledger);
    const { account, from, to } = asked;
    // Midnight after the last day, so that all of that day is included: for 31 March it is 1 April
    // 00:00, as Date carries the extra day over. Lines and closing balance must use the same
    // bound, or the balances wouldn't agree with the turnovers.
    const end = new Date(to.getFullYear(), to.getMonth(), to.getDate() + 1);
    const lines = ledger.lines(account, from, end);
    // Added in whole kopecks, so no floating-point error piles up: 0.1 and 0.2 become 10 and 20,
    // and 30 / 100 gives 0.3.
    const sum = (debits: boolean) =>
      lines
        .filter(({ debit }) => debit === debits)
        .reduce((kopecks, { amount }) => kopecks + Math.round(amount * 100), 0) / 100;
    const statement: Statement = {
      ...asked,
      id: `${900_000 + this.all.size}`,
      opening: ledger.balance(account, from),
      closing: ledger.balance(account, end),
      credited: sum(false),
      debited: sum(true),
      lines,
    };
    this.all.set(statement.id, statement);
    return statement;
  }
}

/** A payment order, or an order of the bank itself: for its fees, and for what was paid by card. */
function kindOf({ payee, purpose }: Entry): string {
  return payee.name === ownBank.name || purpose.startsWith('Оплата картой') ? '17' : '01';
}

/**
 * The empty prefix is for the payer and corr_ for the payee, whatever the direction. For incoming
 * money the company's own account is thus under corr_.
 */
function describeParty(party: Party, prefix: '' | 'corr_'): object {
  return {
    [`${prefix}acc_number`]: party.account,
    [`${prefix}fullname`]: party.name,
    [`${prefix}inn`]: party.inn,
    [`${prefix}kpp`]: party.kpp,
    [`${prefix}bank_name`]: party.bankName,
    [`${prefix}bank_bik`]: party.bankBik,
    [`${prefix}bank_corr_account`]: party.bankCorrAccount,
  };
}

function describeLine(entry: Entry): object {
  // Who has sent the order finds the rest in it.
  const isOrdered = entry.debit && entry.documentId;
  return {
    id: entry.id,
    amount: entry.amount,
    line_is_debet: entry.debit ? '1' : '0',
    doc_number: entry.docNumber,
    doc_date: isoDay(entry.at),
    line_value_date: isoDay(entry.at),
    line_description: entry.purpose,
    line_operation_kind: kindOf(entry),
    ext_doc_id: entry.documentId,
    ...describeParty(entry.payer, ''),
    ...describeParty(entry.payee, 'corr_'),
    ...(isOrdered && { corr_kpp: undefined, corr_bank_corr_account: undefined }),
  };
}

function describe(statement: Statement): object {
  return {
    id: statement.id,
    head_account_number: statement.account,
    head_opening_balance: statement.opening,
    head_closing_balance: statement.closing,
    head_credit_turnover: statement.credited,
    head_debet_turnover: statement.debited,
    lines: asSent(statement.lines.map(describeLine)),
  };
}

/** The payment order that a line would make: to the same payee again, or back to whom the money came from. */
function orderOf({ bank, company, query }: Call): object {
  const line = bank.get(Ledger).line(query.get('stm_line_id') ?? '');
  const account = bank.get(Accounts).accounts.find(({ number }) => number === line?.account);
  // The line is looked up by id among those of the whole bank, so its owner is checked through the
  // account it stands on.
  if (!line || account?.companyId !== company.id) {
    throw new Refusal('2302', 'Операция не найдена');
  }
  // Own is the company's side in both cases: the payer of a debit, the payee of a credit. Swapping
  // them for a credit is what sends the money back.
  const [own, payee] = line.debit ? [line.payer, line.payee] : [line.payee, line.payer];
  return {
    ...requisites(own, payee, account.id),
    docModule: 'qorsaul',
    docType: 'doc_platpor',
    corrType: payee.account.startsWith('031') ? 'NALOG' : payee.inn?.length === 12 ? 'IP' : 'UL',
    ...line.tax,
    amount: line.amount,
    amountAll: line.amount,
    description: line.purpose,
  };
}

function named({ bank, company, query }: Call): Statement[] {
  // Without doc_ids the list is empty; otherwise each id must be found and owned, or the whole
  // print is refused.
  const ids = query.get('doc_ids')?.split(',') ?? [];
  return ids.map((id) => bank.get(Statements).get(company.id, id));
}

/** The libraries that write files come with the first of them: the bank starts faster without. */
const print =
  (writer: 'toPdf' | 'toDocx' | 'toXlsx') =>
  async (call: Call): Promise<Answer> => {
    // Looked up before the import, so a wrong id is refused without loading the libraries. Later
    // imports reuse the loaded module.
    const printed = named(call);
    const files = await import('./statement-files.ts');
    return files[writer](printed, call.query.get('print_mode'));
  };

export const statementRoutes: Routes = {
  'GET rest/corp/statement/offline/ul_get_stmt': (call) => ({
    statementAnswer: asSent(call.bank.get(Statements).make(call).map(describe)),
  }),

  'GET rest/corp/statement/offline/ul_get_stmt/info/setup': () => [
    { name: 'DOC_DATE_DEPTH', value: ['400'] },
  ],
  'GET rest/corp/statement/offline/getplatpordata_by_stmline': orderOf,

  'GET rest/corp/statement/offline/ul_get_stmt_1c': (call) =>
    bookkeepingFile(call.bank.get(Statements).make(call), '1.01'),
  'GET rest/corp/velk/statement/offline/ul_get_stmt_1c/1_02': (call) =>
    bookkeepingFile(call.bank.get(Statements).make(call), '1.02'),

  'GET rest/corp/print/stm_pdf': print('toPdf'),
  'GET rest/corp/print/stm_docx': print('toDocx'),
  'GET rest/corp/print/stm_xlsx': print('toXlsx'),
  'GET rest/corp/print/stm_csv': (call) => toCsv(named(call)),
  'GET rest/corp/print/stm_rtf': (call) => toRtf(named(call)),
  'GET rest/corp/print/stm_txt': (call) => toTxt(named(call)),
  'GET rest/corp/print/zip/stm_csv_sign': (call) => toSignedCsv(named(call), call.query.get('format')),
};
