import { ServerModel, ServerRecord } from '@/core/utilities';
import { CurrencyContractModel } from '@/payments/contracts';
import { DictionaryItem } from '@/user';
import { EntitledPersonModel } from './entitled-person-model';

/** What the certificate of confirming documents offers to choose from. */
export class InqConfEntriesModel extends ServerModel {
  readonly DealPass = this.sent.list('dealPassList').map((record) => new CurrencyContractModel(record));
  readonly Persons = this.sent.list('entitledPeople').map((record) => new EntitledPersonModel(record));
  readonly ConfDocTypes = this.readCodes('confDocTypeEntries');
  readonly DeliveryTypes = this.readCodes('deliveryTypeEntries');

  private readCodes(key: string): DictionaryItem[] {
    return new ServerRecord(this.sent.record('confDocEntries'))
      .list(key)
      .map((record) => new DictionaryItem(record));
  }
}
