/*
 * Joins payrolls, the employee list and the registers into one area, and carries out requests for
 * a salary project. Uploaded files share one path: `readUpload` gets the text, a reader turns it
 * into lines, and these become a payroll or new employees. The contract number set here is what
 * `checkContract` looks for, so a company without one can't add employees.
 */
import { Refusal, asSent } from '../bank.ts';
import { Organizations } from '../companies/companies.ts';
import type { Area, Call } from '../core/area.ts';
import { isoDay } from '../core/days.ts';
import { saving } from '../core/saving.ts';
import { Employees } from './employees.ts';
import { firstDocuments, openFirstProjects } from './first-data.ts';
import { readExchangeFile, readTextFile } from './payroll-files.ts';
import { addPayroll, payrollKind, receivers } from './payrolls.ts';
import { registerKinds, registerRoutes } from './registers.ts';

/** The text of the uploaded file, which comes in UTF-8 or in the Windows encoding. */
async function readUpload({ body }: Call): Promise<string> {
  const file: unknown = body?.get?.('file');
  // A body that isn't a form has no `get`, and the optional call then yields `undefined`, which is
  // refused here like a missing file.
  if (!(file instanceof File)) {
    throw new Refusal('6010', 'Нет файла');
  }
  const text = await file.text();
  // Decoding as UTF-8 puts U+FFFD in place of invalid bytes, so that character tells that the file
  // is in the other encoding. The original bytes are lost in the text, hence the second read from
  // the file.
  return text.includes('\ufffd') ? new TextDecoder('windows-1251').decode(await file.arrayBuffer()) : text;
}

/**
 * The two import routes differ only in the reader. It runs before `addPayroll`, so one bad line
 * refuses the whole file and no payroll is made.
 */
const importing = (read: typeof readTextFile) => async (call: Call) => ({
  id: addPayroll(call.bank, call.company.id, read(await readUpload(call))).id,
});

/** Employees and payrolls. */
export const salary: Area = {
  routes: [
    {
      'POST rest/corp/velk/request/payroll': saving('payroll'),
      'POST rest/corp/velk/request/payroll/import/1c': importing(readExchangeFile),
      'POST rest/corp/velk/request/payroll/import/txt': importing(readTextFile),
      'GET rest/corp/velk/salary_accounts': () => receivers,

      'GET rest/corp/velk/request/salary_list': ({ bank, company }) => ({
        salaryListRestObject: asSent(bank.get(Employees).working(company.id)),
        salaryEmployeesItem: asSent(bank.get(Employees).records(company.id)),
      }),
      'POST rest/corp/salary_list': ({ bank, company, body }) => ({
        id: bank.get(Employees).save(company.id, body).id,
      }),
      'POST rest/corp/velk/request/salary_list/import': async (call) => ({
        id: call.bank.get(Employees).import(call.company.id, readTextFile(await readUpload(call))),
      }),
    },
    registerRoutes,
  ],
  kinds: (bank) => ({ payroll: payrollKind(bank), ...registerKinds(bank) }),
  clientRequests: (bank) => ({
    reqSP: {
      execute: ({ companyId }, { docNumber }) => {
        const organization = bank.get(Organizations).get(companyId);
        // An existing contract is never replaced: a second request is declined with this text.
        if (!organization || organization.paymentContractNumber) {
          return 'Зарплатный проект уже подключен';
        }
        // Request number 5 of company 1002 gives "ЗП-1002/5".
        organization.paymentContractNumber = `ЗП-${companyId}/${docNumber}`;
        organization.paymentContractDate = isoDay(new Date());
        return undefined;
      },
    },
  }),
  firstProducts: openFirstProjects,
  firstDocuments,
};
