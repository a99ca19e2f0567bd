import { DateUtils, ServerRecord, cleanDto } from '@/core/utilities';

/** A currency operation under a contract. */
export class ContractOperationModel {
  constructor(
    readonly OperCode?: string,
    readonly CurrCode?: string,
    readonly Amount = 0,
  ) {}

  static prepareData(records: readonly object[]): ContractOperationModel[] {
    return records
      .map((record) => new ServerRecord(record))
      .map((sent) => new this(sent.text('operCode'), sent.text('currCode'), sent.number('amount')));
  }

  toDto(): object {
    return cleanDto({
      operCode: this.OperCode || undefined,
      currCode: this.CurrCode || undefined,
      amount: this.Amount,
    });
  }
}

/** A contract under which a transfer is made, as currency control knows it. */
export class UniqueContractNumberModel {
  /** The contract's number without its slashes. */
  UniqueContractNumber: string;
  /** When the goods are expected. */
  RepatriationEstimate?: Date;
  /** The code of its first operation. */
  OperCode: string;
  readonly OperList: readonly ContractOperationModel[];

  constructor(record?: object) {
    const sent = new ServerRecord(record);
    this.UniqueContractNumber = sent.text('uniqueContractNumber');
    this.RepatriationEstimate = sent.date('repatriationEstimate');
    this.OperList = ContractOperationModel.prepareData(sent.list('operList'));
    this.OperCode = this.OperList.at(0)?.OperCode ?? '';
  }

  static prepareData(records: readonly object[]): UniqueContractNumberModel[] {
    return records.map((record) => new this(record));
  }

  toDto(operations = this.OperList): object {
    return cleanDto({
      uniqueContractNumber: this.UniqueContractNumber || undefined,
      repatriationEstimate: this.RepatriationEstimate && DateUtils.toIsoDate(this.RepatriationEstimate),
      operList: operations.map((operation) => operation.toDto()),
    });
  }
}
