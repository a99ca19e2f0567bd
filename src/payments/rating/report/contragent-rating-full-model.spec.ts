/*
 * Feeds the full model small hand-made reports and checks what it makes of gaps, of numbers sent
 * as text and of the different kinds of relation.
 */
import { ContragentRatingFullModel } from './contragent-rating-full-model';

// The share capital is sent but stays unset, because the report has no founders. "3,0" is read as
// the number 3 and written "3". A change of -0.4 rounds to "-0" and must lose its sign. The bare 0
// of `DebtLoad` is a figure, not a gap.
it('reads what is there when parts of the report are missing', () => {
  const { Report, CodeCss } = new ContragentRatingFullModel({
    Rating: { Type: 2 },
    Registration: { Date: '2015-03-05T00:00:00' },
    ActivityStatus: { Status: false, Text: 'Ликвидирована' },
    ShareCapitalAmount: 10_000,
    StateContracts: { Count: '3,0' },
    Finance: { Incoming: { NetProfit: { Sum: '1 200,5', Dynamic: -0.4 } }, Solvency: { DebtLoad: 0 } },
  });
  expect(CodeCss).toBe('code-strange');
  expect(Report).toMatchObject({
    RegistrationDate: '05.03.2015',
    ActivityStatus: { Status: false },
    ShareCapitalAmount: undefined,
    Contracts: { Count: '3', Items: undefined },
    Debts: undefined,
  });
  // All 15 titles give an indicator, though the report has figures for two.
  expect(Object.values(Report.Finances!).flat()).toHaveLength(15);
  expect(Report.Finances).toMatchObject({
    Incoming: [{ IsEmpty: true }, { Amount: '1200.50', Percent: '0%' }, { IsEmpty: true }],
    Solvency: [{ Amount: '0.00', IsEmpty: false }, { IsEmpty: true }],
  });
});

// The kind may come as a number or as text. A person gets no `Ogrn` although one was sent, and a
// relation type of 3 has no caption of its own.
it('reads of each relation what its kind has', () => {
  const model = new ContragentRatingFullModel({});
  const Contragent = { Name: 'Сад', Inn: '1', Ogrn: '2', RegDate: '2015-03-05', RelationType: 3 };
  model.fromRelations({
    Relations: [
      { Type: 4, Contragent },
      { Type: '1', Contragent: { ...Contragent, RelationType: 8 } },
    ],
  });
  const [person, company] = model.Relations!.Items;
  expect(person).toEqual({ Type: 'Fl', RelationType: 'Другое', Name: 'Сад', Inn: '1', IsVisible: true });
  expect(company).toMatchObject({
    RelationType: 'Компании руководителя',
    RegDate: '5 марта 2015',
    StatusCaption: undefined,
  });
});
