import { CertificateSubject, CryptoDevice } from '@/platform';
import { CryptoTypeCode } from '@/signing/confirmation';
import type { EmployeeModel, OrganizationModel } from '@/user';
import { CertificateRequestDocument } from '../certificate-request-document';

export type CsrSubjectType =
  'INDIVIDUAL' | 'LEGAL_ENTITY' | 'LEGAL_ENTITY_EMPLOYEE' | 'INDIVIDUAL_ENTREPRENEUR';

/** Whom a new certificate is for. */
export interface CsrDraft {
  readonly CSRData: CertificateSubject;
  readonly SubjectType?: CsrSubjectType;
  /** The requests that the user has filed before. */
  readonly NewCertClaims?: readonly CertificateRequestDocument[];
}

/** A request for a certificate, ready for the token. */
export interface CsrRequest extends CsrDraft {
  /** The bank's library. */
  readonly CryptoId: string;
  readonly Type: CryptoTypeCode;
  readonly Device?: CryptoDevice;
  /** The serials of the certificate that it replaces. */
  readonly OldCryptoUuid?: string;
  readonly OldCertHexSerial?: string;
}

const subjectTypes: Record<number, CsrSubjectType> = {
  10: 'LEGAL_ENTITY_EMPLOYEE',
  12: 'INDIVIDUAL_ENTREPRENEUR',
};

/** What the bank already knows for a first certificate. */
export function draftRequest(employee: EmployeeModel, company: OrganizationModel): CsrDraft {
  return {
    SubjectType: subjectTypes[company.INN.length],
    CSRData: {
      FullName: employee.FullName,
      Company: company.ShortName,
      City: company.LawCity,
      Region: company.LawRegion,
      CountryCode: company.LawCountryCode === '643' ? 'RU' : undefined,
      Inn: company.INN,
      [company.OGRN.length === 15 ? 'OgrnIP' : 'Ogrn']: company.OGRN,
    },
  };
}
