/*
 * Builds a made-up network of bank points, the same at every start. For each city the constructor
 * first takes the branches from the directory, giving each an office with a cash machine beside
 * it, and then lets `spread` add the city's own number of points. Both ways go through `add`,
 * which derives id, address, place and hours from how many points exist already, so the order of
 * adding decides what a point looks like.
 */
import { branches } from '../core/banks.ts';

export interface Point {
  id: string;
  absCode: string;
  typecode: string;
  typeCaption: string;
  objname: string;
  addr: string;
  /** The city. */
  addinfo: string;
  phone?: string;
  worktime: string;
  services: string[];
  latitude: string;
  longitude: string;
}

/**
 * `points` is how many are spread on top of the branches' offices and machines. The first entry is
 * the default city of `spread`.
 */
export const cities = [
  {
    code: 'Симферополь',
    orderNumber: 1,
    absCode: '0820',
    area: '3652',
    latitude: 44.9482,
    longitude: 34.1003,
    points: 150,
  },
  {
    code: 'Москва',
    orderNumber: 2,
    absCode: '0100',
    area: '495',
    latitude: 55.7558,
    longitude: 37.6176,
    points: 60,
  },
  { code: 'Ялта', absCode: '0821', area: '3654', latitude: 44.5021, longitude: 34.1563, points: 20 },
  {
    code: 'Санкт-Петербург',
    absCode: '0780',
    area: '812',
    latitude: 59.9386,
    longitude: 30.3141,
    points: 40,
  },
  { code: 'Казань', absCode: '0160', area: '843', latitude: 55.7887, longitude: 49.1221, points: 30 },
];
type City = (typeof cities)[number];

const streets = [
  'ул. Ленина',
  'ул. Гагарина',
  'пр. Победы',
  'ул. Садовая',
  'ул. Чехова',
  'ул. Пушкина',
  'ул. Лесная',
];
const settlement = 'Расчетно-кассовое обслуживание';

/** The bank's offices, cash machines and terminals. */
export class Points {
  readonly all: Point[] = [];

  constructor() {
    for (const city of cities) {
      for (const { absCode, shortName, address } of branches.filter((branch) =>
        isCity(city.code, branch.cityName),
      )) {
        const office = this.add(city, 'office');
        Object.assign(office, { absCode, objname: shortName, addr: address });
        // The machine in its hall shares the office's place and code.
        const { addr, latitude, longitude } = office;
        // `add` has counted the machine as a turn of the spiral, so with an office at turn 0 the
        // next one gets turn 2.
        Object.assign(this.add(city, 'atm'), { absCode, addr, latitude, longitude });
      }
      this.spread(city.points, city);
    }
  }

  /** Adds so many points, most of them cash machines. */
  spread(count: number, city = cities[0]): void {
    for (let added = 0; added < count; added++) {
      // Of every eight points one is an office (0), two are terminals (1 and 5) and five are cash
      // machines.
      this.add(city, added % 8 === 0 ? 'office' : added % 4 === 1 ? 'terminal' : 'atm');
    }
  }

  private add(city: City, type: keyof typeof types): Point {
    const number = this.all.length + 1;
    // A sunflower's pattern fills a city evenly from its centre, and is the same at every start.
    const turn = this.all.filter(({ addinfo }) => addinfo === city.code).length;
    // Turn 0 lies at the centre, turn 100 lies 0.05 degrees off. Longitude is stretched by 1.5, as
    // its degrees are shorter at these latitudes.
    const radius = 0.005 * Math.sqrt(turn);
    const point = {
      id: `${number}`,
      absCode: city.absCode,
      addr: `г. ${city.code}, ${streets[number % streets.length]}, д. ${((number * 7) % 120) + 1}`,
      addinfo: city.code,
      latitude: (city.latitude + radius * Math.sin(turn * 2.4)).toFixed(6),
      longitude: (city.longitude + 1.5 * radius * Math.cos(turn * 2.4)).toFixed(6),
      ...types[type](number, city),
    };
    this.all.push(point);
    return point;
  }
}

/** The directory of branches writes "г. Москва" where the points write "Москва". */
export function isCity(city: string, name: string): boolean {
  return name.replace(/^г\.\s*/, '') === city;
}

/**
 * Initialised after the class, so `Points` can be constructed once this module has finished
 * loading, not while it loads.
 */
const types = {
  // Phones have ten digits with the area code. Number 1 gives 5524237: area 495 prints (495)
  // 552-42-37, while the longer 3652 drops the first digit and prints (3652) 52-42-37.
  office: (number: number, { area }: City) => ({
    typecode: 'DEP',
    typeCaption: 'Офис',
    objname: `Операционный офис № ${number}`,
    phone: `(${area}) ${`${5_524_100 + number * 137}`.slice(area.length - 3).replace(/(\d\d)(\d\d)$/, '-$1-$2')}`,
    worktime: number % 3 ? 'Пн-Пт 9.00-18.00' : 'Пн-Сб 9.00-20.00',
    services: [
      settlement,
      ...(number % 3 ? ['Кредиты для бизнеса'] : ['Обмен валюты', 'Сейфовые ячейки']),
      'RUB',
    ],
  }),
  atm: (number: number) => ({
    typecode: 'ATM',
    typeCaption: 'Банкомат',
    objname: `Банкомат № ${number}`,
    worktime: number % 3 ? 'Круглосуточно' : 'Ежедневно 8.00-22.00',
    services: [
      'Выдача наличных',
      ...(number % 2 ? ['Внесение наличных'] : []),
      'RUR',
      ...(number % 5 ? [] : ['USD', 'EUR']),
    ],
  }),
  terminal: (number: number) => ({
    typecode: 'TSO',
    typeCaption: 'Терминал',
    objname: `Терминал № ${number}`,
    worktime: 'Ежедневно 8.00-22.00',
    services: ['Внесение выручки'],
  }),
};
