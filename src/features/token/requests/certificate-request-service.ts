import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { ErrorModel, readData, requestService } from '@/core/http';
import { CertificateSettings, SecuritySettings } from '@/core/settings';
import { ServerRecord, base64ToBytes, bytesToBase64 } from '@/core/utilities';
import { CryptoDevice } from '@/platform';
import { CryptoService } from '@/signing/token';
import { CertificateX509Data } from './certificate-x509-data';
import { CsrRequest } from './csr-request';

/** Lets a token write a request for a certificate, and files it with the bank. */
@Injectable({ providedIn: 'root' })
export class CertificateRequestService {
  private readonly requestService = inject(requestService);
  private readonly cryptoService = inject(CryptoService);

  async getCertificateX509Data(id: string): Promise<CertificateX509Data> {
    const url = CertificateSettings.Instance.EndPoints.GetCryptoCertificateX509Data(id);
    return new CertificateX509Data(
      await firstValueFrom(readData(this.requestService.getLocked<object>(url))),
    );
  }

  /** Resolves to the id of the filed request. */
  async sendCSR(request: CsrRequest, device: CryptoDevice): Promise<string> {
    const { CryptoCreateCSRRequest, CryptoReCreateCSRRequest } = CertificateSettings.Instance.EndPoints;
    const { CryptoId, OldCryptoUuid, SubjectType } = request;
    const body = {
      cryptoId: CryptoId,
      deviceId: device.Serial,
      filedata: await this.generateCSR(request, device),
      ...(OldCryptoUuid ? { oldCryptoUuid: OldCryptoUuid } : { subjectType: SubjectType }),
    };
    const url = OldCryptoUuid ? CryptoReCreateCSRRequest : CryptoCreateCSRRequest;
    const id = new ServerRecord(
      await firstValueFrom(readData(this.requestService.postLocked<object>(url, body))),
    ).text('id');
    if (!id) {
      throw new ErrorModel().explainUnanswered('Принят ли запрос, покажет история заявок.');
    }
    return id;
  }

  /** The request in base64. Where the settings say so, that for a re-issue is signed with the old certificate. */
  generateCSR({ Type, CSRData, OldCertHexSerial }: CsrRequest, device: CryptoDevice): Promise<string> {
    return this.cryptoService.runAndLock({ DeviceId: device.Id, Type }, async (connector) => {
      const request = await connector.getCSR(device, CSRData);
      if (!OldCertHexSerial || !SecuritySettings.Instance.CryptoProvider.SignRegeneratePKCS10) {
        return request;
      }
      const certificate = await connector.findCerticate(device.Id, OldCertHexSerial.toUpperCase());
      if (!certificate) {
        throw ErrorModel.create('Сертификат не найден');
      }
      return connector.sign(device.Id, certificate, await wrapForSigning(request));
    });
  }
}

/** SEQUENCE { {}, { [0] { 2, the request's elements } }, {}, {} }: the envelope that the bank wants signed. */
async function wrapForSigning(request: string): Promise<string> {
  const { Constructed, Integer, Sequence, fromBER } = await import('asn1js');
  const { result } = fromBER(base64ToBytes(request));
  if (!(result instanceof Sequence)) {
    throw ErrorModel.create('Устройство вернуло неверный запрос на сертификат');
  }
  const tagged = new Constructed({
    idBlock: { tagClass: 3, tagNumber: 0 },
    value: [new Integer({ value: 2 }), ...result.valueBlock.value],
  });
  const value = [new Sequence(), new Sequence({ value: [tagged] }), new Sequence(), new Sequence()];
  return bytesToBase64(new Uint8Array(new Sequence({ value }).toBER()));
}
