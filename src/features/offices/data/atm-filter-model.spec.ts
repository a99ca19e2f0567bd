import { applySettings } from '@/core/settings';
import { toMapPoint } from '../map/markers';
import { AtmCity, sortCities } from './atm-city';
import { AtmFilterModel } from './atm-filter-model';
import { AtmItem } from './atm-item';
import { AtmPointModel } from './atm-point-model';
import { calculateDistance } from './distance';

const setOptions = (basic: object) => applySettings({ atm: { basic } });
const point = (objname: string, typecode: string, latitude: number | string, more = {}) => ({
  objname,
  typecode,
  latitude,
  longitude: 34,
  absCode: '1',
  ...more,
});
const records = [
  point('без места', 'DEP', ''),
  point('дальний', 'DEP', 46, { services: ['Кредиты', 'Сейфы'], addinfo: 'Джанкой', phone: '1234567' }),
  point('ближний', 'DEP', '45.001', { services: 'Кредиты', addr: 'УЛ. ЛЕНИНА' }),
  point('рубли', 'ATM', 45, { services: ['Выдача', 'RUB'], worktime: 'Круглосуточно' }),
  point('валюта', '8169', 45, { services: ['Выдача', 'Приём', 'USD', 'EUR'] }),
];

function open(sent = records): AtmFilterModel {
  const items = AtmItem.prepareData(AtmPointModel.prepareData(sent));
  return new AtmFilterModel(() => items);
}
const names = (model: AtmFilterModel) => model.AtmItems().map(({ Atm }) => Atm.Objname);

beforeEach(() =>
  setOptions({ branchCodes: ['DEP'], atmCodes: ['ATM', '8169'], multipleTypes: false, markersByType: false }),
);

it('begins with the first tab that has points, and makes none for a type without codes', () => {
  const model = open(records.slice(3));
  expect(model.Types().map((type) => [type.Title, model.isActive(type)])).toEqual([
    ['Офисы', false],
    ['Банкоматы', true],
  ]);
});

it('toggles tabs where several may be active, but not the last one', () => {
  setOptions({ multipleTypes: true });
  const model = open();
  expect(names(model)).toHaveLength(4);
  model.Types().forEach((type) => model.changeType(type));
  expect(names(model)).toEqual(['рубли', 'валюта']);
});

it('orders by the distance from the user, then from a chosen city', () => {
  const model = open();
  model.setCoords({ Latitude: 45, Longitude: 34 });
  expect(names(model)).toEqual(['ближний', 'дальний']);
  model.selectCity('Джанкой');
  expect(names(model)).toEqual(['дальний', 'ближний']);
  expect(calculateDistance({ Latitude: 0, Longitude: 0 }, { Latitude: 0, Longitude: 1 })).toBe(111226);
});

it('narrows each tab by the ticks that it offers, and only by them', () => {
  const model = open();
  const [offices, atms] = model.Types();
  model.setService('Сейфы', true);
  model.changeType(atms);
  expect([model.Filters(), model.FilterList(), names(model)]).toEqual([
    ['Выдача', 'Приём'],
    [],
    ['рубли', 'валюта'],
  ]);
  model.setService('Приём', true);
  expect(names(model)).toEqual(['валюта']);
  model.changeType(offices);
  expect([model.FilterList(), names(model)]).toEqual([['Сейфы'], ['дальний']]);
});

it.each<[string, (model: AtmFilterModel) => void, string]>([
  ['words in any case', (model) => model.SearchKey.set('ленина'), 'ближний'],
  ['a phone', (model) => model.SearchKey.set('+7 123'), 'дальний'],
  ['the ruble under either code', (model) => model.changeCurrency('RUR'), 'рубли'],
  ['a foreign currency', (model) => model.changeCurrency('USD'), 'валюта'],
  ['hours', (model) => model.IsAllDay.set(true), 'рубли'],
])('finds by %s', (_, choose, found) => {
  setOptions({ multipleTypes: true });
  const model = open();
  choose(model);
  expect(names(model)).toEqual([found]);
});

it('gives points of one branch markers of their own, and every ATM code the same picture', () => {
  setOptions({ multipleTypes: true, markersByType: true });
  const markers = open().Found().map(toMapPoint);
  expect(new Set(markers.map(({ id }) => id)).size).toBe(4);
  expect(markers.map(({ icon }) => icon.url === markers[3].icon.url)).toEqual([false, false, true, true]);
});

it('tells an open point from a closed one', () => {
  vi.useFakeTimers({ now: new Date(2026, 0, 14, 20) });
  setOptions({ checkWorking: true });
  const hours = ['Круглосуточно', 'Пн-Пт 9.00-18.00'];
  const items = AtmItem.prepareData(
    AtmPointModel.prepareData(hours.map((worktime) => point('офис', 'DEP', 45, { worktime }))),
  );
  vi.useRealTimers();
  setOptions({ checkWorking: false });
  expect(items.map(({ WorkingStatus }) => WorkingStatus)).toEqual(['Открыто', 'Закрыто']);
});

it('offers the cities in the order of the bank, the others by name', () => {
  const cities = AtmCity.prepareData([
    { code: 'B', orderNumber: 2 },
    { code: 'C' },
    { code: 'A', orderNumber: 0 },
    { code: 'D', orderNumber: '1' },
    {},
  ]);
  expect(sortCities(cities).map(({ Name }) => Name)).toEqual(['D', 'B', 'A', 'C']);
});
