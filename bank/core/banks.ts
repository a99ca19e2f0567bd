/*
 * Holds the directories of banks and answers searches in them. The Russian list is put together
 * once, when the module loads: `names` supplies the ordinary banks, whose other fields are derived
 * from the BIK and the position in the list, and `treasuries` follow with every field written out.
 * Branches and foreign banks are likewise unfolded from short rows. The routes at the end filter
 * these arrays or return them whole, and `russianBanks` also serves other modules for finding a
 * bank by its BIK.
 */
import type { Routes } from './area.ts';
import { corrAccountOf, ownBank } from './requisites.ts';

export interface RussianBank {
  /**
   * Ordinary banks are numbered from 100 by their position in `names`; treasuries carry fixed ids
   * from 900.
   */
  id: string;
  bik: string;
  name: string;
  /**
   * Worked out from the BIK by `corrAccountOf` for ordinary banks, but written by hand for
   * treasuries.
   */
  corrAccount: string;
  place: string;
  /** "20" is a bank, "52" a treasury. */
  typeCode: string;
  typeName: string;
  /**
   * The third and fourth digits of the BIK: '044525112' gives '45'. The treasuries' codes are
   * typed in and follow the same pattern.
   */
  regionCode: string;
  /** Other than "0" where urgent payments arrive within minutes. */
  uercode: string;
  /** Accounts of its own that a payment to the budget has to name. */
  accounts?: { id: string; number: string }[];
}

/**
 * Keyed by the first four digits of a BIK. A bank in `names` with a new prefix needs an entry here
 * too, or its `place` is undefined, which the `Record` type does not reveal.
 */
const places: Record<string, string> = {
  '0445': 'г. Москва',
  '0440': 'г. Санкт-Петербург',
  '0492': 'г. Казань',
  '0465': 'г. Екатеринбург',
  '0450': 'г. Новосибирск',
  '0436': 'г. Самара',
  '0403': 'г. Краснодар',
  '0460': 'г. Ростов-на-Дону',
  '0422': 'г. Нижний Новгород',
  '0475': 'г. Челябинск',
  '0480': 'г. Уфа',
  '0457': 'г. Пермь',
  '0420': 'г. Воронеж',
  '0404': 'г. Красноярск',
  '0435': 'г. Симферополь',
};

/**
 * The order counts, as the index sets both `id` and `uercode`: '044525112' stands second and gets
 * the id '101', and every seventh bank, first '044525614', gets the `uercode` '0'. Add new banks
 * at the end, since one put in the middle shifts both values for those after it. BIKs with a
 * leading zero keep their written order as object keys.
 */
const names: Record<string, string> = {
  [ownBank.bik]: ownBank.name,
  '044525112': 'ПАО "Столичный кредит"',
  '044525237': 'АО "Московский расчетный банк"',
  '044525341': 'АО КБ "Арбат-Финанс"',
  '044525468': 'ПАО "Северная гавань"',
  '044525593': 'АО "Банк Содружество"',
  '044525614': 'ООО КБ "Платежный дом"',
  '044525766': 'АО "Торговый банк Восток"',
  '044525974': 'АО "Банк Ясень"',
  '044030702': 'ПАО "Невский банк"',
  '044030715': 'АО "Балтийский кредит"',
  '044030861': 'АО КБ "Адмиралтейский"',
  '049205603': 'ПАО "Казанский торговый банк"',
  '049205805': 'АО "Кама-Банк"',
  '046577674': 'ПАО "Уральский деловой банк"',
  '046577795': 'АО "Горный кредит"',
  '045004641': 'АО "Сибирский расчетный банк"',
  '045004774': 'ПАО "Обь-Банк"',
  '043601607': 'ПАО "Волжский коммерческий банк"',
  '043601917': 'АО "Самара-Кредит"',
  '040349602': 'АО "Кубанский земельный банк"',
  '040349722': 'ПАО "Юг-Инвест"',
  '046015207': 'АО "Донской хлебный банк"',
  '042202603': 'ПАО "Нижегородский ярмарочный банк"',
  '047501602': 'АО "Челябинский металлургический банк"',
  '048073601': 'ПАО "Башкирский народный банк"',
  '045773603': 'АО "Пермский западный банк"',
  '042007681': 'ПАО "Черноземье"',
  '040407627': 'АО "Енисей-Банк"',
  '043510607': 'АО "Таврический банк"',
};

/**
 * Where `accounts` has several entries, the first repeats `corrAccount`. The payees in
 * `counterparties.ts` copy some of these BIKs and accounts by hand, so change both places
 * together.
 */
const treasuries: RussianBank[] = [
  {
    id: '900',
    bik: '017003983',
    name: 'ОТДЕЛЕНИЕ ТУЛА БАНКА РОССИИ//УФК по Тульской области',
    corrAccount: '40102810445370000059',
    place: 'г. Тула',
    typeCode: '52',
    typeName: 'Управление Федерального казначейства',
    regionCode: '70',
    uercode: '0',
    accounts: [{ id: '9001', number: '40102810445370000059' }],
  },
  {
    id: '901',
    bik: '004525988',
    name: 'ГУ БАНКА РОССИИ ПО ЦФО//УФК ПО Г. МОСКВЕ',
    corrAccount: '40102810545370000003',
    place: 'г. Москва',
    typeCode: '52',
    typeName: 'Управление Федерального казначейства',
    regionCode: '45',
    uercode: '0',
    accounts: [
      { id: '9011', number: '40102810545370000003' },
      { id: '9012', number: '40102810845370000004' },
    ],
  },
  {
    id: '902',
    bik: '024501901',
    name: 'ОПЕРАЦИОННЫЙ ДЕПАРТАМЕНТ БАНКА РОССИИ//Межрегиональное операционное УФК',
    corrAccount: '40102810045370000002',
    place: 'г. Москва',
    typeCode: '52',
    typeName: 'Управление Федерального казначейства',
    regionCode: '45',
    uercode: '0',
    accounts: [{ id: '9021', number: '40102810045370000002' }],
  },
];

/** Every bank to which rubles can be paid. */
export const russianBanks: RussianBank[] = [
  ...Object.entries(names).map(([bik, name], index) => ({
    id: `${100 + index}`,
    bik,
    name,
    corrAccount: corrAccountOf(bik),
    place: places[bik.slice(0, 4)],
    typeCode: '20',
    typeName: 'Кредитная организация',
    regionCode: bik.slice(2, 4),
    uercode: index % 7 === 6 ? '0' : '1',
  })),
  ...treasuries,
];

/**
 * Each row is read by position, so its order must match the destructuring below. All branches
 * share the bank's one BIK and are told apart by `absCode`; the id '1' alone makes a head office.
 */
export const branches = [
  ['1', '0100', 'Головной офис', 'г. Москва', 'ул. Сретенка, д. 18', '1'],
  ['2', '0120', 'Операционный офис "Таганский"', 'г. Москва', 'ул. Таганская, д. 7', '1'],
  ['3', '0780', 'Филиал "Санкт-Петербургский"', 'г. Санкт-Петербург', 'Литейный пр., д. 41', '2'],
  ['4', '0160', 'Филиал "Казанский"', 'г. Казань', 'ул. Баумана, д. 60', '3'],
  ['5', '0820', 'Филиал "Крымский"', 'г. Симферополь', 'ул. Набережная, д. 32', '3'],
].map(([id, absCode, shortName, cityName, address, tariffZone]) => ({
  id,
  bik: ownBank.bik,
  absCode,
  branchType: id === '1' ? 'HEAD' : 'BRANCH',
  fullName: `${ownBank.name}, ${shortName}`,
  shortName,
  cityName,
  address: `${cityName}, ${address}`,
  tariffZone,
}));

/** The banks abroad that can be paid. */
export const foreignBanks = [
  ['CBALKZKA', 'Commercial Bank of Almaty', '398', 'Almaty'],
  ['TIENKZKX', 'Tien Shan Bank', '398', 'Astana'],
  ['MNSKBY2X', 'Minsk Trade Bank', '112', 'Minsk'],
  ['YRVNAM22', 'Yerevan Mercantile Bank', '051', 'Yerevan'],
  ['PDBHCNSH', 'Pudong Harbour Bank', '156', 'Shanghai'],
  ['SZTBCNBS', 'Shenzhen Trade Bank', '156', 'Shenzhen'],
  ['BOSPTRIS', 'Bosphorus Merchant Bank', '792', 'Istanbul'],
  ['GULFAEAD', 'Gulf Exchange Bank', '784', 'Dubai'],
  ['HNSADEHH', 'Hansa Handelsbank', '276', 'Hamburg'],
  ['FJRDNOKK', 'Fjord Handelsbank', '578', 'Bergen'],
  ['DELHINBB', 'Delhi Export Bank', '356', 'New Delhi'],
  ['TULPNL2A', 'Tulpen Handelsbank', '528', 'Amsterdam'],
].map(([swift, name, countryCode, place], index) => ({
  id: `${index + 1}`,
  code: swift,
  swift,
  name,
  intName: name,
  caption: name,
  countryCode,
  place,
  address: place,
}));

const contacts = [
  {
    region: 'Москва',
    phone: '+7 (495) 788-10-10',
    capt: 'Для звонков по Москве',
    email: 'help@vornet.example',
  },
  { region: 'Россия', phone: '8 (800) 555-10-10', capt: 'Бесплатно по России', email: 'help@vornet.example' },
];

/**
 * Ignores case. A missing or empty `part` becomes '', which every text includes, so a filter that
 * was not given lets everything through.
 */
const contains = (text: string, part: string | null) =>
  text.toLowerCase().includes((part ?? '').toLowerCase());

/** The directories of banks, by the names under which they are asked for. */
export const bankDirectories: Routes = {
  // A branch has to meet all the given conditions. The id, BIK and code must match in full, so
  // `abs_code=0120` finds one branch and `012` none, while the two names match by any part. As
  // `fullName` begins with the bank's own name, searching `name` for that returns every branch.
  banks: ({ query }) =>
    branches.filter(
      (branch) =>
        (!query.get('id') || branch.id === query.get('id')) &&
        (!query.get('bik') || branch.bik === query.get('bik')) &&
        (!query.get('abs_code') || branch.absCode === query.get('abs_code')) &&
        contains(branch.shortName, query.get('shortname')) &&
        contains(branch.fullName, query.get('name')),
    ),
  // Ignores the query and sends the whole list, treasuries last.
  banks_ru: () => russianBanks,
  // Both conditions must hold: `swift=kz` alone finds two banks, `name=handelsbank` three.
  banks_int: ({ query }) =>
    foreignBanks.filter(
      ({ swift, name }) => contains(swift, query.get('swift')) && contains(name, query.get('name')),
    ),
  contacts: () => contacts,
};
