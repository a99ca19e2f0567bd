import { ServerRecord } from '@/core/utilities';

/** A company for which the user may act. */
export interface Company {
  readonly Id: string;
  readonly Name: string;
  readonly Active: boolean;
  readonly Info: string;
  readonly SubjectId: string;
  readonly Type: string;
}

export function readCompany(record?: object): Company {
  const sent = new ServerRecord(record);
  return {
    Id: sent.text('id'),
    Name: sent.text('name'),
    Active: sent.flag('active'),
    Info: sent.text('info'),
    SubjectId: sent.text('subjectId'),
    Type: sent.text('type'),
  };
}

/** The list with this company, and only this one, marked as the active one. */
export function markActive(companies: readonly Company[], id: string): Company[] {
  return companies.map((company) => ({ ...company, Active: company.Id === id }));
}
