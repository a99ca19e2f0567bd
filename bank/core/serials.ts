/** The ids of documents and statement lines, and the numbers that payers give their documents. */
export class Serials {
  private readonly openedAt = Date.now();
  private readonly pastIds = new Set<number>();
  private lastId = 500_000;
  private readonly lastNumbers = new Map<string, number>();

  /** Apps sort a day's rows by id, so ids rise with time: also those of the past, in whatever order it is written. */
  id(at = new Date()): string {
    if (at.getTime() >= this.openedAt) {
      return `${++this.lastId}`;
    }
    const minutesAgo = Math.ceil((this.openedAt - at.getTime()) / 60_000);
    let id = Math.max(490_000 - minutesAgo, 1);
    while (this.pastIds.has(id)) {
      id++;
    }
    this.pastIds.add(id);
    return `${id}`;
  }

  /** The next number of a payer's payment orders. Each payer has written some hundreds before. */
  orderNumber({ inn, name }: { inn?: string; name: string }): string {
    return this.count(inn ?? name, 100 + (Number(inn ?? 0) % 700));
  }

  /** The next number among a company's documents of one kind, of which it has written some before. */
  documentNumber(companyId: string, docType: string): string {
    const letters = [...docType].reduce((sum, letter) => sum + letter.charCodeAt(0), 0);
    return this.count(`${companyId} ${docType}`, letters % 40);
  }

  private count(key: string, start: number): string {
    const number = (this.lastNumbers.get(key) ?? start) + 1;
    this.lastNumbers.set(key, number);
    return `${number}`;
  }
}
