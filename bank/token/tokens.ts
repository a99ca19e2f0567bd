import { verify } from 'node:crypto';
import { Refusal } from '../bank.ts';
import type { Call } from '../core/area.ts';
import type { Document } from '../core/documents.ts';
import { Certificates } from '../signing/certificates.ts';
import type { Certificate } from '../signing/certificates.ts';

/** The public keys of the tokens that the bank handed out, in DER, by the token's serial. */
export class Tokens {
  readonly keys = new Map<string, Buffer>();

  keyOf({ deviceId = '' }: Certificate): Buffer {
    const key = this.keys.get(deviceId);
    if (!key) {
      throw new Refusal('3301', 'Ключ этого устройства банку неизвестен');
    }
    return key;
  }
}

/** A signature stands under this, and is worth nothing once the document says something else. */
export function dataToSign(document: Document): Buffer {
  const { id, docType, docNumber, docDate, accId, amount, corrAccNumber, corrBankBik, description } =
    document;
  return Buffer.from(
    JSON.stringify({
      id,
      docType,
      docNumber,
      docDate,
      accId,
      amount,
      corrAccNumber,
      corrBankBik,
      description,
    }),
  );
}

/** The user's certificate with which the request's signature under the document was made. Refuses any other. */
export function verifySignature({ bank, body, user }: Call, document: Document): Certificate {
  const certificate = bank
    .get(Certificates)
    .of(user)
    .find(
      ({ deviceId, libId, serial }) => deviceId && serial === body.certSerial && libId === `${body.libId}`,
    );
  if (!certificate) {
    throw new Refusal('3101', 'Сертификат не найден');
  }
  if (new Date(certificate.validTo) < new Date()) {
    throw new Refusal('3302', 'Срок действия сертификата истек');
  }
  const data = dataToSign(document);
  const key = {
    key: bank.get(Tokens).keyOf(certificate),
    format: 'der',
    type: 'spki',
    dsaEncoding: 'ieee-p1363',
  } as const;
  if (
    !data.equals(Buffer.from(body.data ?? [])) ||
    !verify('sha256', data, key, Buffer.from(body.signedData ?? []))
  ) {
    throw new Refusal('3303', 'Подпись неверна');
  }
  return certificate;
}
