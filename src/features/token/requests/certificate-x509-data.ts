import { ServerModel, ServerRecord } from '@/core/utilities';
import { CertificateSubject } from '@/platform';

const issuerKeys = {
  Email: 'email',
  Address: 'address',
  City: 'city',
  CommonName: 'commonName',
  Country: 'country',
  Organization: 'organization',
  State: 'state',
  Street: 'street',
};

const subjectKeys: Required<CertificateSubject> = {
  City: 'city',
  Company: 'organization',
  CountryCode: 'country',
  Department: 'organizationUnit',
  Email: 'email',
  FullName: 'commonName',
  Inn: 'inn',
  Name: 'name',
  Ogrn: 'ogrn',
  OgrnIP: 'ogrnIp',
  Patronymic: 'givenName',
  Position: 'title',
  Region: 'state',
  SNILS: 'snils',
  Surname: 'surName',
};

export type CertificateIssuer = typeof issuerKeys;

/** What stands in a certificate. */
export class CertificateX509Data extends ServerModel {
  readonly Serial = this.sent.text('serial');
  readonly HexSerial = this.sent.text('hexSerial');
  readonly PublicKey = this.sent.text('publicKey');
  readonly PublicKeyAlg = this.sent.text('publicKeyAlg');
  readonly ValidFrom = this.sent.date('validFrom');
  readonly ValidTo = this.sent.date('validTo');
  readonly Issuer?: CertificateIssuer = readName(this.sent.record('issuer'), issuerKeys);
  readonly Subject?: CertificateSubject = readName(this.sent.record('subject'), subjectKeys);
}

function readName<Keys extends Record<string, string>>(
  record: object | undefined,
  keys: Keys,
): Keys | undefined {
  const sent = new ServerRecord(record);
  return (
    record && (Object.fromEntries(Object.entries(keys).map(([name, key]) => [name, sent.text(key)])) as Keys)
  );
}
