/*
 * Lets users sign documents with a hardware token and get certificates for it. The token's public
 * key has to be stored first, because a request for a certificate is refused when its device is
 * unknown. The request is saved as a document of one of two kinds, whose `execute` issues the
 * certificate and ties it to the device. Later signatures are checked with that certificate and
 * the stored key.
 */
import { Refusal } from '../bank.ts';
import type { Area, Call } from '../core/area.ts';
import { Documents } from '../core/documents.ts';
import type { Document } from '../core/documents.ts';
import { Users } from '../core/users.ts';
import { Certificates, libraries } from '../signing/certificates.ts';
import type { Certificate } from '../signing/certificates.ts';
import { Signatures, checkUnsigned } from '../signing/signing.ts';
import { Tokens, dataToSign, verifySignature } from './tokens.ts';
import { issuerName, toPem } from './x509.ts';

/** Signing with a hardware token, and the certificates for it. */
export const token: Area = {
  routes: {
    // Stands for the visit at which a user gets the token.
    'POST /bank/token/hand-out': ({ bank, body }) => {
      // A second hand-out with the same serial replaces the key, and later checks use the new one.
      bank.get(Tokens).keys.set(body.serial, Buffer.from(body.publicKey, 'base64'));
    },

    'GET rest/corp/document/signature/data': ({ bank, company, query }) =>
      dataToSign(bank.get(Documents).get(company.id, query.get('doc_id') ?? '')).toString('base64'),

    'POST rest/corp/document/signature/verifyandwrite': (call) => {
      const { bank, body, company, user } = call;
      const document = bank.get(Documents).get(company.id, `${body.id}`);
      checkUnsigned(document, user);
      // verifySignature runs before `add`, being its argument, so a refusal there leaves no
      // signature recorded.
      bank.get(Signatures).add(call, document, verifySignature(call, document));
      return { id: document.id };
    },

    'GET rest/corp/crypto/certificate/:id': (call) => {
      const certificate = findCertificate(call, ({ id }) => id === call.params['id']);
      // Refuses when the bank has no key for the certificate's device.
      return toPem(certificate, call.bank.get(Tokens).keyOf(certificate));
    },

    'GET rest/corp/crypto/certificate/:id/params': (call) => {
      const { hexSerial, serial, subjectName, validFrom, validTo } = findCertificate(
        call,
        ({ id }) => id === call.params['id'],
      );
      return {
        hexSerial,
        serial,
        validFrom,
        validTo,
        publicKeyAlg: 'ECDSA',
        issuer: { commonName: issuerName, country: 'RU' },
        subject: { commonName: subjectName, country: 'RU' },
      };
    },

    'POST rest/corp/crypto/certificate_request/create': (call) => fileRequest(call, 'cert_req'),

    'POST rest/corp/crypto/certificate_regen_request/create': (call) => {
      // Called only for its refusal: the old certificate must be the caller's own and tied to a
      // device.
      findCertificate(call, ({ serial }) => serial === call.body.oldCryptoUuid);
      return fileRequest(call, 'cert_regen_req');
    },
  },

  kinds: (bank) => {
    // Has only the document to go by, so it finds the user by the login that fileRequest put
    // there. Setting deviceId is essential: findCertificate and verifySignature both pass over a
    // certificate without it.
    const execute = ({ cryptoId, deviceId, userLogin }: Document) => {
      const user = bank.get(Users).byLogin(`${userLogin}`)!;
      bank.get(Certificates).issue(user, libraries[`${cryptoId}`]).deviceId = `${deviceId}`;
    };
    return {
      cert_req: { title: 'Запрос на сертификат', working: 'send', execute },
      cert_regen_req: { title: 'Запрос на перевыпуск сертификата', working: 'send', execute },
    };
  },
};

function findCertificate({ bank, user }: Call, matches: (certificate: Certificate) => boolean): Certificate {
  const certificate = bank.get(Certificates).of(user).find(matches);
  // A certificate of the user that isn't tied to a device counts as not found.
  if (!certificate?.deviceId) {
    throw new Refusal('3101', 'Сертификат не найден');
  }
  return certificate;
}

/** The token has signed the request itself, so the bank begins to work on it at once. */
function fileRequest({ bank, body, company, user }: Call, docType: string): object {
  const { cryptoId, deviceId, filedata, oldCryptoUuid, subjectType } = body;
  // `execute` will look the library up by cryptoId, and the certificate will need the device's
  // key, so both are checked before anything is saved.
  if (!libraries[cryptoId] || !filedata || !bank.get(Tokens).keys.has(deviceId)) {
    throw new Refusal('3304', 'Запрос на сертификат составлен неверно');
  }
  const documents = bank.get(Documents);
  // The login comes from the caller and not from the body, so the certificate goes to the user who
  // asked.
  const fields = {
    docModule: 'doc',
    docType,
    cryptoId,
    deviceId,
    oldCryptoUuid,
    subjectType,
    userLogin: user.login,
  };
  const { id } = documents.save(company.id, fields);
  documents.sign(company.id, id);
  documents.send(company.id, id);
  return { id };
}
