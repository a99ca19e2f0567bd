import type { DocumentDetailRow } from '@/documents';
import { accountRow, lookUpRow } from './detail-rows';
import { each, named, number, optional, text, withFields } from '@/documents/fields';
import { Order } from './order';

export enum PackageMode {
  Disconnect = 0,
  Connect = 1,
  Change = 2,
}

const packageTitles: Readonly<Record<number, string | undefined>> = {
  [PackageMode.Disconnect]: 'Заявка на отключение пакета услуг',
  [PackageMode.Connect]: 'Заявка на подключение пакета услуг',
  [PackageMode.Change]: 'Заявка на изменение пакета услуг',
};

/** Connects, disconnects or changes the package of services of an account. */
export class ServicePackageRequest extends withFields(Order, {
  ...each(optional(text), 'AccId', 'ServicePackageIdNew', 'ServicePackageIdOld'),
  Mode: named('actionChoice', number),
}) {
  override Mode?: PackageMode = PackageMode.Connect;

  constructor() {
    super('service_package_request', packageTitles[PackageMode.Connect]);
  }

  override fromDto(record: object): void {
    super.fromDto(record);
    this.Mode ??= PackageMode.Connect;
    this.Title = packageTitles[this.Mode] ?? this.Title;
  }

  override createDetailsTable(): DocumentDetailRow[] {
    const { Mode, ServicePackageIdNew: wanted, ServicePackageIdOld: former } = this;
    const packageRow = (title: string, id?: string) => lookUpRow(title, 'rkoNameByPackageId', id);
    return super.createDetailsTable([
      ...accountRow(this.AccId),
      ...packageRow('Наименование пакета', Mode === PackageMode.Connect ? wanted : former),
      ...packageRow('Изменить на', Mode === PackageMode.Change ? wanted : undefined),
    ]);
  }
}

class CounterpartyCheckRequest extends Order {
  override DocDate? = new Date();
  override AgreeRules? = true;
  protected override readonly offActions = ['create', 'update', 'create_template', 'print'];
}

/** Its account is the one that pays the fee. */
export class CounterpartyCheckOnRequest extends withFields(CounterpartyCheckRequest, {
  AccId: optional(text),
}) {
  constructor() {
    super('request_kontur_focus_on', 'Заявление на подключение услуги «Проверка контрагентов»');
  }
}

export class CounterpartyCheckOffRequest extends CounterpartyCheckRequest {
  constructor() {
    super('request_kontur_focus_off', 'Заявление на отключение услуги «Проверка контрагентов»');
  }
}
