/*
 * Lists the bank's points as dictionaries, narrowed first by branch code and then by the filters
 * of the query. Points holds the data, and the functions here only select from it and copy.
 */
import { asSent } from '../bank.ts';
import type { Area } from '../core/area.ts';
import { mapService } from './map-service.ts';
import { Points, cities, isCity } from './points.ts';
import type { Point } from './points.ts';

/** Offices and cash machines. */
export const offices: Area = {
  routes: mapService,
  dictionaries: {
    atms: ({ bank, query }) => send(ofBranch(bank.get(Points).all, query), query),
    // All points of the cities in which the branch has one.
    atms_city: ({ bank, query }) => {
      const { all } = bank.get(Points);
      // The branch only decides which cities count; the points are then taken from the full list,
      // so other branches appear too.
      const wanted = new Set(ofBranch(all, query).map(({ addinfo }) => addinfo));
      return send(
        all.filter(({ addinfo }) => wanted.has(addinfo)),
        query,
      );
    },
    city: () =>
      cities.map(({ code, orderNumber }, index) => ({
        id: index + 1,
        code,
        caption: `г. ${code}`,
        orderNumber,
      })),
  },
};

function ofBranch(points: Point[], query: URLSearchParams): Point[] {
  const code = query.get('abs_code') ?? '';
  const isStrict = query.get('abs_code_strict') === 'true';
  // The loose comparison goes by prefix: code 12 takes points of 12 and 1234, the strict one only
  // those of 12.
  return points.filter(({ absCode }) => (isStrict ? absCode === code : absCode.startsWith(code)));
}

function send(points: Point[], query: URLSearchParams) {
  const [type, territory, service] = ['office_type', 'office_territory', 'office_service'].map((key) =>
    query.get(key),
  );
  // An absent filter lets every point through, and those present must all hold. Each point is
  // copied, so the shared record keeps its own list of services.
  return points
    .filter((point) => !type || point.typecode === type)
    .filter((point) => !territory || isCity(point.addinfo, territory))
    .filter((point) => !service || point.services.includes(service))
    .map((point) => ({ ...point, services: asSent(point.services) }));
}
