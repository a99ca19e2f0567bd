import { ServerModel, asRecords, sortByProps } from '@/core/utilities';

export class AtmCity extends ServerModel {
  readonly Id = this.sent.text('id');
  /** As points name it in `Addinfo`. */
  readonly Name = this.sent.text('code');
  readonly SuperName = this.sent.text('caption');
  readonly OrderNumber = this.sent.number('orderNumber') || 9999;

  static prepareData(list: object | object[] | null | undefined): AtmCity[] {
    return asRecords(list)
      .map((record) => new AtmCity(record))
      .filter((city) => city.Name);
  }
}

/** In the bank's order; those without a place in it follow by name. */
export function sortCities(cities: readonly AtmCity[]): AtmCity[] {
  return sortByProps(cities, [{ prop: 'OrderNumber' }, { prop: 'Name' }]);
}
