/** Something that waits for the user's word in PayControl, as the bank describes it there. */
export class PayControlTransactionDocument {
  readonly Title: string;
  readonly Table: readonly { Name: string; Value: string }[];
  /** The last decision about it didn't reach the bank. */
  IsError = false;

  constructor(
    readonly Id: string,
    text: string,
  ) {
    const lines = text.split('\n');
    this.Title = lines[0].trim();
    this.Table = lines
      .map((line) => /^([^:]*):(.*)$/.exec(line.trim()))
      .filter((row) => row !== null)
      .map(([, name, value]) => ({ Name: name.trim(), Value: value.trim() }))
      .filter(({ Name }) => Name !== 'null');
  }

  getValeForName(name: string): string | undefined {
    return this.Table.find(({ Name }) => Name === name)?.Value;
  }

  /** The row that says who is paid, if there is one. */
  get Payee() {
    return this.Table.find(({ Name }) => /^(наименование )?получател[ья]$/i.test(Name));
  }

  /** The rows with a sum: one for each document that is signed. */
  get Sums() {
    return this.Table.filter(({ Name }) => /^сумма( платежа| перевода| документа)?$/i.test(Name));
  }
}
