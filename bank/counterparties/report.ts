/**
 * Holds the fixed content of the reports on companies, which the rating routes send as it stands.
 * Nothing here depends on the INN that was asked for: the routes add the rating and the requisites
 * themselves. The objects are built once, when the module loads, and shared by all answers, so
 * code that changed one would change later answers too.
 */
const figure = (Sum: number, Dynamic: number) => ({ Sum, Dynamic });

/**
 * Used as leader and founder in the report and again in the relations, so that both tell of the
 * same person. Where a section needs more, such as a position or a share, it spreads this and adds
 * to it.
 */
const director = { FullName: 'Громов Андрей Сергеевич', Inn: '780214563201', MassDirectorAndFounder: false };

/** The sections of a report beyond rating and requisites. They are the same for every company. */
export const reportSections = {
  Registration: { Date: '2012-04-17T00:00:00' },
  Leaderships: [{ ...director, Position: 'Генеральный директор' }],
  ActivityStatus: { Status: true, Text: 'Действует' },
  Founders: [{ ...director, Amount: 50_000 }],
  ShareCapitalAmount: 50_000,
  Licenses: [{ Date: '2019-06-03T00:00:00', LicOrgName: 'Комитет по природопользованию', Number: 'Л-0417' }],
  StateInspections: [
    {
      OrgName: 'Инспекция труда',
      Reason: 'Охрана труда',
      IsPlanned: true,
      StartDate: '2024-09-02',
      Duration: 10,
    },
  ],
  Okved: {
    Main: { Code: '02.10', Name: 'Лесоводство' },
    Other: [{ Code: '01.30', Name: 'Выращивание рассады' }],
  },
  Finance: {
    Incoming: {
      Revenue: figure(48_200_000, 12.4),
      NetProfit: figure(3_900_000, -2.1),
      Assets: figure(21_000_000, 5),
    },
    Outgoing: {
      TaxOnProfits: figure(975_000, -2),
      EmployeeBenefits: figure(11_300_000, 9),
      CostOfItsOwnFixedAssets: figure(6_400_000, 0),
    },
    Profitability: { BySales: figure(8.1, -1), ByAssets: figure(18.6, -3) },
    Solvency: { DebtLoad: figure(0.31, 2), DependenceOnDebtors: figure(0.22, 0) },
    Stability: { CurrentLiquidity: figure(1.9, 4), Autonomy: figure(0.69, 1) },
    MonetaryFlows: {
      Incoming: figure(51_000_000, 11),
      Outgoing: figure(49_500_000, 13),
      Balance: figure(1_500_000, -20),
    },
  },
  StateContracts: {
    Count: 1,
    Amount: 1_200_000,
    Contracts: [
      {
        Amount: 1_200_000,
        Date: '2025-03-11',
        Name: 'Управление парков',
        Number: '0172-25',
        Stage: 'Исполнен',
        SubjectContract: 'Поставка саженцев',
      },
    ],
  },
  ExecutoryMessages: {
    Count: 1,
    NotFinishedCount: 0,
    NotFinishedSum: 0,
    Messages: [{ Number: '4410/23', Sum: 3000, IsFinished: true, Subject: 'Штраф' }],
  },
  OrganizationMessages: { Count: 0, Messages: [] },
};

/**
 * Kept apart from the sections because the route puts it inside `Rating`, next to the type that it
 * works out for each INN.
 */
export const recommendations = [
  { Name: 'Срок работы', Recommendation: 'Компания работает больше трёх лет', Result: 'Хорошо', Type: 1 },
];

/**
 * Sent for whatever pair of companies the path names. `Count` is written by hand and has to follow
 * the length of `Relations`.
 */
export const relations = {
  Count: 2,
  GroupInfo: {
    InspectionsCount: 1,
    LicenceCount: 1,
    FinanceInfo: { Revenue: figure(60_000_000, 8), Capital: { Dynamic: 4 } },
  },
  Relations: [
    { Type: 4, Contragent: { RelationType: 1, Name: director.FullName, Inn: director.Inn } },
    {
      Type: 1,
      Contragent: {
        RelationType: 8,
        Name: 'ООО "Лесной питомник"',
        Inn: '7802611370',
        RegDate: '2018-02-05',
        Leaderships: [director],
        ActivityStatus: { Status: true },
      },
    },
  ],
};
