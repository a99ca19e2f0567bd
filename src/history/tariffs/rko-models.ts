/*
 * Turns records of server answers into read-only objects. Each subclass reads its fields once, at
 * construction, through the `sent` record that the base class holds. The base constructor stores
 * `sent` before the field initializers of a subclass run, and they depend on that order. Later
 * changes to a field's source have no way in: a new answer means new objects.
 */
import { ServerRecord } from '@/core/utilities';
import type { AccountModel } from '@/products';

abstract class RkoRecord {
  protected readonly sent: ServerRecord;

  constructor(record: object) {
    this.sent = new ServerRecord(record);
  }
}

/** What a service of the bank costs in one tariff zone. */
export class RkoTariff extends RkoRecord {
  readonly Id = this.sent.text('id');
  readonly PackageCode = this.sent.text('packageCode');
  readonly ServiceDescription = this.sent.text('serviceDescription');
  readonly ZoneNumber = this.sent.text('zoneNumber');
  readonly ZonePrice = this.sent.text('zonePrice');
  readonly PackagePrefix = this.sent.text('packagePrefix');
  readonly ServicePackageName = this.sent.text('servicePackageName');
  readonly ServicePeriod = this.sent.text('servicePeriod');
  readonly ServiceType = this.sent.text('serviceType');
  readonly Service = this.sent.text('service');
  readonly ServicePackageId = this.sent.text('servicePackageId');
  readonly PackageAbsId = this.sent.text('packageAbsId');

  /** "12 мес."; empty for a service without a period. */
  getTerm(): string {
    // `&&` hands back the empty period itself, so the unit from ServiceType never stands alone.
    return this.ServicePeriod && `${this.ServicePeriod} ${this.ServiceType}`;
  }
}

/** Services that are paid for together, for a period. */
export class ServicePackage extends RkoRecord {
  readonly Id = this.sent.text('id');
  readonly Code = this.sent.text('code');
  readonly Name = this.sent.text('name');
  /**
   * Spaces go and the first comma becomes a point, so "1 200,5" gives 1200.5 and "12,0" gives 12.
   * Empty text and text that is no number both give 0.
   */
  readonly Period = Number(this.sent.text('period').replace(/\s/g, '').replace(',', '.')) || 0;
  readonly PeriodType = this.sent.text('periodType');
  readonly Prefix = this.sent.text('prefix');
  readonly ProceedsEnd = this.sent.text('proceedsEnd');
  readonly ProceedsStart = this.sent.text('proceedsStart');

  /** "Старт (12 мес.)". */
  get Caption(): string {
    return `${this.Name} (${this.Period} ${this.PeriodType})`;
  }
}

/** An account, and its package if it has one. */
export class RkoAccountPackage extends RkoRecord {
  readonly Id = this.sent.text('id');
  readonly PackageId = this.sent.text('packageId');
  readonly PackageName = this.sent.text('packageName');
  readonly AccId = this.sent.text('accId');
  readonly AccNumber = this.sent.text('accNumber');
  readonly DateBegin = this.sent.date('dateBegin');
  readonly DateEnd = this.sent.date('dateEnd');

  /**
   * Code that passes the record alone, as a list of server records does, gets a connected account;
   * `fromAccount` is the one that passes false.
   */
  constructor(
    record: object,
    readonly IsConnected = true,
  ) {
    super(record);
  }

  /**
   * Builds a record under the keys that AccId and AccNumber read, so an account without a package
   * passes through the same initializers as a server record.
   */
  static fromAccount({ Id, Number }: AccountModel): RkoAccountPackage {
    return new RkoAccountPackage({ accId: Id, accNumber: Number }, false);
  }
}

/** How much of a service a package includes. */
export class RkoPackageLimit extends RkoRecord {
  readonly AccNumber = this.sent.text('accNumber');
  readonly ClientRef = this.sent.text('clientRef');
  readonly PackageRef = this.sent.text('packageRef');
  readonly Service = this.sent.text('service');
  readonly Templates = this.sent.text('templates');
}
