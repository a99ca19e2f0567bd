import { ServerModel, ServerRecord, asRecords } from '@/core/utilities';
import { OfficeMapOptions } from './office-map-options';

/** The bank lists the currencies of a point among its services. */
const currencyCodes = ['RUR', 'RUB', 'EUR', 'USD'];

/** An office, an ATM or a terminal, as the bank sends it. */
export class AtmPointModel extends ServerModel {
  readonly Id: string;
  /** The branch that it belongs to; several points share one. */
  readonly AbsCode: string;
  readonly Services = this.sent.textList('services').filter((name) => !currencyCodes.includes(name));
  readonly ServicesCurrency = this.sent.textList('services').filter((name) => currencyCodes.includes(name));
  readonly Typecode = this.sent.text('typecode');
  readonly TypeCaption = this.sent.text('typeCaption');
  readonly TypeColor = this.sent.text('typeColor');
  /** The city. */
  readonly Addinfo = this.sent.text('addinfo');
  readonly Latitude = this.sent.number('latitude') ?? 0;
  readonly Longitude = this.sent.number('longitude') ?? 0;
  readonly Addr = this.sent.text('addr');
  readonly Phone = withCountryCode(this.sent.text('phone'));
  readonly Worktime = this.sent.text('worktime');
  readonly Objname = this.sent.text('objname');

  /** The points that have a place. */
  static prepareData(list: object | object[] | null | undefined): AtmPointModel[] {
    return asRecords(list)
      .filter((record) => ['latitude', 'longitude'].every((key) => new ServerRecord(record).number(key)))
      .map((record, index) => new AtmPointModel(record, index));
  }

  private constructor(record: object, index: number) {
    super(record);
    this.Id = this.sent.text('id').replace(/^0$/, '') || `${index}`;
    this.AbsCode = this.sent.text('absCode') || `${index}`;
  }
}

function withCountryCode(phone: string): string {
  return !phone || OfficeMapOptions.Instance.AtmOptions.UnformatPhone ? phone : `+7 ${phone}`;
}
