import { DateUtils } from '@/core/utilities';
import { DocumentModelBase } from '@/documents';

/** The order of a card for an employee. The scan of their document travels as its `Files`. */
export class CardOpenRequestModel extends DocumentModelBase {
  override IsOrder = true;
  override Title = 'Заявление на выпуск карты';
  /** By the bank's keys. */
  Fields: Readonly<Record<string, unknown>> = {};

  constructor() {
    super('qorsaul', 'request_open_card_velk');
  }

  override toDto(): Record<string, unknown> {
    const texts = Object.entries(this.Fields).map(([key, value]) => [key, asText(value)] as const);
    // An order that is saved anew keeps what it leaves out, so what it says no more goes out empty. No date can.
    const isSent = ([key, text]: readonly [string, string]) => text || (this.Id && !/date/i.test(key));
    return { ...super.toDto(), ...Object.fromEntries(texts.filter(isSent)) };
  }
}

function asText(value: unknown): string {
  return value instanceof Date ? `${DateUtils.toIsoDate(value)}T00:00:00` : String(value ?? '');
}
