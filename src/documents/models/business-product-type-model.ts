/*
 * Copies four texts of a bank record into read-only fields when the model is built; the static
 * method makes one model for each record that `asRecords` yields.
 */
import { ServerModel, asRecords } from '@/core/utilities';

/** A purpose for which the bank gives credit. */
export class BusinessProductTypeModel extends ServerModel {
  readonly BusinessSize = this.sent.text('businessSize');
  readonly Caption = this.sent.text('caption');
  readonly Code = this.sent.text('code');
  readonly ProductTypeCode = this.sent.text('productTypeCode');

  static prepareData(records?: object | readonly object[] | null): BusinessProductTypeModel[] {
    return asRecords(records).map((record) => new BusinessProductTypeModel(record));
  }
}
