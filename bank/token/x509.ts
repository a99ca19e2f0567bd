import { generateKeyPairSync, sign } from 'node:crypto';
import * as asn from 'asn1js';
import type { Certificate } from '../signing/certificates.ts';

export const issuerName = 'Удостоверяющий центр банка';

const authority = generateKeyPairSync('ec', { namedCurve: 'P-256' });
const commonName = '2.5.4.3';
const ecdsaWithSha256 = '1.2.840.10045.4.3.2';

/** The X.509 certificate for a public key in DER. */
export function toPem(certificate: Certificate, publicKey: Buffer): string {
  const algorithm = sequence(new asn.ObjectIdentifier({ value: ecdsaWithSha256 }));
  const content = sequence(
    new asn.Constructed({ idBlock: { tagClass: 3, tagNumber: 0 }, value: [new asn.Integer({ value: 2 })] }),
    asn.Integer.fromBigInt(certificate.serial),
    algorithm,
    name(issuerName),
    sequence(
      ...[certificate.validFrom, certificate.validTo].map(
        (day) => new asn.UTCTime({ valueDate: new Date(day) }),
      ),
    ),
    name(certificate.subjectName),
    asn.fromBER(new Uint8Array(publicKey)).result,
  );
  const valueHex = new Uint8Array(sign('sha256', Buffer.from(content.toBER()), authority.privateKey));
  const text = Buffer.from(sequence(content, algorithm, new asn.BitString({ valueHex })).toBER()).toString(
    'base64',
  );
  return ['-----BEGIN CERTIFICATE-----', ...text.match(/.{1,64}/g)!, '-----END CERTIFICATE-----', ''].join(
    '\n',
  );
}

function sequence(...value: asn.BaseBlock[]): asn.Sequence {
  return new asn.Sequence({ value });
}

function name(value: string): asn.Sequence {
  const part = sequence(new asn.ObjectIdentifier({ value: commonName }), new asn.Utf8String({ value }));
  return sequence(new asn.Set({ value: [part] }));
}
