import type { OrganizationModel } from '@/user';

/** The company as the pages of its products show it. */
export class CompanyRequisites {
  readonly Inn: string;
  readonly Name: string;
  readonly LegalAddress: string;

  constructor({ INN, FullName, LawAddress }: OrganizationModel) {
    this.Inn = INN;
    this.Name = FullName;
    this.LegalAddress = LawAddress;
  }
}
