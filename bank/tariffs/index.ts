/*
 * Answers requests about the cost of keeping an account from one constant table. The table is
 * reshaped once, at load, into records to send, with the price and the number of payments kept
 * beside them. The tariff route scales the prices by zone, while the two account routes take the
 * company's first account as the one with the package. No request changes anything, so their order
 * doesn't matter.
 */
import { Refusal, asSent } from '../bank.ts';
import type { Area, Call } from '../core/area.ts';
import { inDays, isoDay } from '../core/days.ts';
import { Accounts } from '../products/accounts.ts';

/** Id, name, months, yearly proceeds from and to, price in the first zone, free payments a month. */
const packages = (
  [
    ['7101', 'Старт', 12, 0, 10_000_000, 5_900, 10],
    ['7102', 'Бизнес', 6, 10_000_000, 100_000_000, 11_400, 50],
    ['7103', 'Оборот', 3, 100_000_000, 2_000_000_000, 14_700, 300],
  ] as const
).map(([id, name, period, proceedsStart, proceedsEnd, price, payments]) => ({
  record: {
    id,
    code: `P${id}`,
    prefix: 'РКО',
    name,
    period: `${period}`,
    periodType: 'мес.',
    proceedsStart,
    proceedsEnd,
  },
  price,
  payments,
}));

/** Prices fall with the distance from the capital. */
const zoneFactors: Record<string, number | undefined> = { 1: 1, 2: 0.9, 3: 0.75 };

/** The package that the first account of each company has. */
const usual = packages[1];

function firstAccount({ bank, company }: Call) {
  return bank.get(Accounts).accounts.find(({ companyId }) => companyId === company.id);
}

function tariffsOf({ query }: Call): object {
  const zoneNumber = query.get('zoneNumber') ?? '';
  const factor = zoneFactors[zoneNumber];
  // A zone outside the table has no factor and stops here; the multiplication below would
  // otherwise give NaN as the price.
  if (!factor) {
    throw new Refusal('2401', 'Тарифная зона не найдена');
  }
  // In zone 2 the package 7102 costs 11_400 * 0.9 = 10260 and gets the id 71022: the zone is
  // appended as text, so the same package has another id in another zone.
  const tariffsAndZonesDicElement = packages.map(({ record, price, payments }) => ({
    id: record.id + zoneNumber,
    zoneNumber,
    zonePrice: Math.round(price * factor),
    service: 'Ведение счета',
    serviceDescription: `Ведение счета и ${payments} платежей в месяц`,
    servicePackageId: record.id,
    servicePackageName: record.name,
    servicePeriod: record.period,
    serviceType: record.periodType,
    packageCode: record.code,
    packagePrefix: record.prefix,
    packageAbsId: record.id,
  }));
  return { tariffsAndZonesDicElement };
}

function connectedPackages(call: Call): object {
  const account = firstAccount(call);
  // A company without accounts gets an empty list, not a refusal. The dates are reckoned anew at
  // each request.
  const connected = (account ? [account] : []).map(({ id, number }) => ({
    id: `7${id}`,
    accId: id,
    accNumber: number,
    packageId: usual.record.id,
    packageName: usual.record.name,
    dateBegin: isoDay(inDays(-60)),
    dateEnd: isoDay(inDays(122)),
  }));
  return { packageRkoKalvorDicElement: asSent(connected) };
}

function limitsOf(call: Call): object {
  const [accNumber, packageRef] = ['accNumber', 'packageRef'].map((name) => call.query.get(name));
  // Another account of the same company is refused too, since only the first one counts as having
  // the package.
  if (accNumber !== firstAccount(call)?.number || packageRef !== usual.record.id) {
    throw new Refusal('2402', 'Пакет не подключен к счету');
  }
  const limit = { service: 'Платежи в другие банки', templates: `${usual.payments} в месяц` };
  return { rkoPackageLimit: { accNumber, packageRef, clientRef: call.company.id, ...limit } };
}

/** What keeping an account costs, and the packages of services. */
export const tariffs: Area = {
  routes: {
    'GET rest/public/rko/packages': () => ({
      servicePackageDicElement: packages.map(({ record }) => record),
    }),
    'GET rest/corp/rko/tariffs': tariffsOf,
    'GET rest/corp/rko/account_packages': connectedPackages,
    'GET rest/corp/rko/package_limit': limitsOf,
  },
};
