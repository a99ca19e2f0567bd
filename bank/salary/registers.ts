import { type Bank, Refusal, asSent } from '../bank.ts';
import { Organizations } from '../companies/companies.ts';
import type { Call, Routes } from '../core/area.ts';
import { type DocumentKind, Documents } from '../core/documents.ts';
import type { Fields } from '../core/documents.ts';
import { saving } from '../core/saving.ts';
import { sumUp } from '../core/sums.ts';
import { Employees } from './employees.ts';

const rowsOf = (fields: Fields) => [fields['employees'] ?? []].flat() as Fields[];

/** Registers name employees by id; the bank writes in who they are. */
export function registerKinds(bank: Bank): Record<string, DocumentKind> {
  const find = (companyId: string, row: Fields) =>
    bank
      .get(Employees)
      .records(companyId)
      .find(({ id }) => id === `${row['salaryEmployeeId']}`);
  const kind = (title: string): DocumentKind => ({
    title,
    check: (fields, companyId) => {
      if (!rowsOf(fields).length || !rowsOf(fields).every((row) => find(companyId, row))) {
        throw new Refusal('6030', 'В реестре должны быть сотрудники из списка');
      }
    },
    complete: (fields, companyId) => ({
      employees: rowsOf(fields).map((row, index) => ({
        ...find(companyId, row),
        ...row,
        id: `${index + 1}`,
      })),
    }),
    sum: (register) => [sumUp(rowsOf(register)), 'RUR'],
  });
  return {
    salary_reg_trans_money: kind('Зарплатный реестр'),
    salary_reg_dismissal: kind('Реестр на увольнение сотрудников'),
  };
}

/** Each line is as far as its register. */
function lineStatuses({ bank, company, query }: Call): object {
  const register = bank.get(Documents).get(company.id, query.get('id') ?? '');
  const { status, declineInfo } = register;
  return {
    statuses: asSent(
      rowsOf(register).map(({ id, accNumber }) => ({
        id,
        accNumber,
        declineInfo,
        status: status === 'for_send' ? 'send' : status,
      })),
    ),
  };
}

/** The built-in settings name none of these paths. */
export const registerRoutes: Routes = {
  'POST rest/corp/salary/register': saving('salary_reg_trans_money'),
  'POST rest/corp/salary/dismissal': saving('salary_reg_dismissal'),
  'GET rest/corp/salary/register/statuses': lineStatuses,
  'GET rest/corp/salary/dismissal/statuses': lineStatuses,
  'GET rest/corp/salary/cards/statuses': lineStatuses,
  'GET rest/corp/salary/contracts': ({ bank, company }) => {
    const { paymentContractNumber, paymentContractDate, fullName, KPP, OGRN } =
      bank.get(Organizations).get(company.id) ?? {};
    const contract = {
      id: `7${company.id}`,
      clientId: company.id,
      docNumber: paymentContractNumber,
      docDate: paymentContractDate,
      projectCode: `P${company.id}`,
      fullname: fullName,
      inn: company.inn,
      kpp: KPP,
      ogrn: OGRN,
    };
    return paymentContractNumber ? { salaryContractsItem: contract } : {};
  },
};
