/*
 * Keeps the contracts of companies, with the payments and customs documents that belong to them,
 * in memory. The constructor fills the books with entries dated relative to today. After that a
 * registration of a new contract calls `nextNumber` and then `add`, lookups go through `of` and
 * `find`, and a closing hands what `find` gave to `remove`. One counter, `lastId`, feeds both the
 * ids and the unique numbers.
 */
import { counterparties as them } from '../core/counterparties.ts';
import { inDays, isoDay } from '../core/days.ts';

/** A contract or credit agreement under the keys of the bank's list. */
export interface Contract {
  id: string;
  client_id: string;
  contractId: string;
  /** Absent while a contract is too small to need registering. */
  dpnum?: string;
  dpdate?: string;
  corrName: string;
  corrCountryCode: string;
  contrNum: string;
  contrDate: string;
  contractCloseDate: string;
  contractIso: string;
  contractAmount: string;
}

type Terms = Omit<Contract, 'id' | 'client_id' | 'contractId'>;

const day = (days: number) => isoDay(inDays(days));

/** What currency control has on its books. */
export class Register {
  readonly payments: { contractId: string; [field: string]: string }[] = [];
  readonly customsDocuments: { client_id: string; [field: string]: string | undefined }[] = [];

  private contracts: Contract[] = [];
  private lastId = 8100;

  constructor() {
    // With an age of 260 the contract was signed 267 days ago, registered 260 days ago and closes
    // in 240.
    const terms = (corrName: string, corrCountryCode: string, contrNum: string, age: number) => ({
      corrName,
      corrCountryCode,
      contrNum,
      contrDate: day(-age - 7),
      dpdate: day(-age),
      contractCloseDate: day(500 - age),
    });
    const exported = this.add('1001', {
      ...terms(them.emirates.name, '784', '14/25', 260),
      dpnum: '250400120881000011',
      contractIso: '840',
      contractAmount: '250000.00',
    });
    const imported = this.add('1001', {
      ...terms(them.holland.name, '528', 'HB-12', 150),
      dpnum: '250800470881000021',
      contractIso: '978',
      contractAmount: '84000.00',
    });
    // The undefined `dpdate` overrides the one from `terms`. With no `dpnum` either, this contract
    // is listed but can't be found by number.
    this.add('1001', {
      ...terms(them.shenzhen.name, '156', 'SZ-88', 60),
      dpdate: undefined,
      contractIso: '840',
      contractAmount: '9500.00',
    });
    this.book(exported, '1', '12000.00', day(-41), '7');
    this.book(exported, '1', '8400.00', day(-3), '9');
    this.book(imported, '2', '5250.00', day(-26), '31');
    this.customsDocuments.push({
      id: '8201',
      client_id: exported.client_id,
      contractId: exported.contractId,
      dpNum: exported.dpnum,
      docCode: '01_3',
      docName: 'Декларация на товары',
      docNumber: '10013160/140526/3104471',
      docDate: day(-18),
      currIsoCode: '840',
      amount: '8400.00',
      fdelivery: '2',
      expectDate: day(45),
    });
  }

  of(companyId: string): Contract[] {
    return this.contracts.filter(({ client_id }) => client_id === companyId);
  }

  /** By its unique number, with or without the slashes. */
  find(companyId: string, number: unknown): Contract | undefined {
    // Only the number asked for loses its slashes, so a stored `dpnum` must have none.
    return this.of(companyId).find(({ dpnum }) => dpnum === `${number}`.replaceAll('/', ''));
  }

  add(companyId: string, terms: Terms): Contract {
    const id = `${++this.lastId}`;
    const contract = { id, client_id: companyId, contractId: `7${id}`, ...terms };
    this.contracts.push(contract);
    return contract;
  }

  remove(contract: Contract): void {
    // Compares by identity: a copy with the same values would remove nothing. Payments stay in
    // their own list.
    this.contracts = this.contracts.filter((other) => other !== contract);
  }

  /** Year and month, a count, the bank and its branch, the kind of contract, and 1 for a company. */
  nextNumber(kind: string): string {
    // In March 2026, with `lastId` at 8103, this gives 2603, 8104, 08810000, the kind and 1: 18
    // digits. The counter isn't raised here, so without an `add` in between the same number comes
    // again.
    return `${day(0).slice(2, 7).replace('-', '')}${this.lastId + 1}08810000${kind}1`;
  }

  /**
   * Payments point to the contract's `id`, while customs documents hold its `contractId`. Both
   * amounts are the same at a rate of 1, as the payment is in the contract's currency.
   */
  private book(
    contract: Contract,
    paymentType: string,
    amount: string,
    docDate: string,
    docNumber: string,
  ): void {
    this.payments.push({
      contractId: contract.id,
      paymentType,
      operationType: contract.contractIso,
      paymentAmount: amount,
      contractAmount: amount,
      contractRate: '1',
      docDate,
      docNumber,
    });
  }
}
