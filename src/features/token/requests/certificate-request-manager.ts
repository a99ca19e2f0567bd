import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { ErrorCodeKind, ErrorModel } from '@/core/http';
import { SecuritySettings } from '@/core/settings';
import { DateUtils } from '@/core/utilities';
import { DocumentIdentity, DocumentType } from '@/documents';
import { HistoryService } from '@/history';
import { CryptoDevice } from '@/platform';
import { CryptoCertificate, CryptoLibService } from '@/signing/certificates';
import { CryptoTypeCode } from '@/signing/confirmation';
import { CryptoKeyManagerService, CryptoProviderRegistry } from '@/signing/token';
import { UserService } from '@/user';
import { CertificateRequestDocument } from '../certificate-request-document';
import { CertificateRequestService } from './certificate-request-service';
import { CsrRequest, draftRequest } from './csr-request';

/** Says whether the user may ask for a certificate, gathers what a form for that shows, and files the request. */
@Injectable({ providedIn: 'root' })
export class CertificateRequestManager {
  private readonly cryptoLibService = inject(CryptoLibService);
  private readonly registry = inject(CryptoProviderRegistry);
  private readonly keyManager = inject(CryptoKeyManagerService);
  private readonly requests = inject(CertificateRequestService);
  private readonly historyService = inject(HistoryService);
  private readonly userService = inject(UserService);

  /** A first certificate is for those who have none and wait for none. */
  async checkCreateEnabled(): Promise<boolean> {
    if (!SecuritySettings.Instance.CryptoLib.CheckClaimsForCreateCrypto) {
      return true;
    }
    const [certificates, filed] = await Promise.all([this.getCertificates(), this.getFiled('cert_req')]);
    return certificates.length === 0 && !filed.some(({ IsPending }) => IsPending);
  }

  async checkRegenerateEnabled(): Promise<boolean> {
    return !(await this.setupRegenerateCSRModel()).isDisabled;
  }

  async setupCreateCSRModel() {
    const [libraries, employee, company, NewCertClaims, isEnabled] = await Promise.all([
      firstValueFrom(this.cryptoLibService.getCryptoLinkList()),
      firstValueFrom(this.userService.getEmployee()),
      firstValueFrom(this.userService.getOrganization()),
      this.getFiled('cert_req'),
      this.checkCreateEnabled(),
    ]);
    return {
      libraries,
      draft: { ...draftRequest(employee, company), NewCertClaims },
      isDisabled: !isEnabled,
    };
  }

  /** The certificates on tokens, each with whether it may be re-issued now. */
  async setupRegenerateCSRModel() {
    const { CheckClaimsForRegenCrypto: isChecked } = SecuritySettings.Instance.CryptoLib;
    const [all, filed] = await Promise.all([this.getCertificates(), this.getFiled('cert_regen_req')]);
    const isAskedFor = ({ Serial }: CryptoCertificate) =>
      filed.some(({ IsPending, OldCryptoUuid }) => IsPending && OldCryptoUuid === Serial);
    const certificates = all.map((certificate) => ({
      certificate,
      RegenerateDisabled: isChecked && (!checkCertValidDate(certificate) || isAskedFor(certificate)),
    }));
    return { certificates, isDisabled: isChecked && certificates.every((one) => one.RegenerateDisabled) };
  }

  /** The request that replaces a certificate: for the same person, on the same token. */
  async setupCSRFormFromCertificate(certificate: CryptoCertificate): Promise<CsrRequest> {
    const { CryptoTypeCode: Type, DeviceId, HexSerial, Id, LibId, Serial } = certificate;
    const [devices, { Subject = {} }] = await Promise.all([
      this.registry.getDevices(Type),
      this.requests.getCertificateX509Data(Id),
    ]);
    const Device = devices.find((device) => device.Serial === DeviceId);
    if (!Device) {
      throw ErrorModel.create('Устройство не найдено');
    }
    return {
      CryptoId: LibId,
      Type,
      Device,
      CSRData: Subject,
      OldCryptoUuid: Serial,
      OldCertHexSerial: HexSerial,
    };
  }

  /** The devices to choose from, for a request or for a new PIN; at least one. */
  async setupCSRForm(type: CryptoTypeCode): Promise<CryptoDevice[]> {
    const devices = await this.registry.getDevices(type);
    if (devices.length === 0) {
      throw ErrorModel.create('Устройство не найдено', ErrorCodeKind.CryptoTokenNotFound);
    }
    return devices;
  }

  /** Resolves to the id of the filed request, or to nothing when the user gives no PIN. */
  async createCSR(request: CsrRequest): Promise<string | undefined> {
    const { Device } = request;
    if (!Device) {
      throw ErrorModel.create('Устройство не найдено');
    }
    const id = await this.keyManager.catchTokenPinError(() => this.requests.sendCSR(request, Device));
    this.historyService.updateDocument({ docType: request.OldCryptoUuid ? 'cert_regen_req' : 'cert_req' });
    return id;
  }

  private async getCertificates(): Promise<CryptoCertificate[]> {
    return (await firstValueFrom(this.cryptoLibService.getCryptoServicesList())).filter(
      ({ IsCrypto }) => IsCrypto,
    );
  }

  private async getFiled(kind: DocumentType): Promise<CertificateRequestDocument[]> {
    const documents = await firstValueFrom(
      this.historyService.getDocumentVisualList(new DocumentIdentity('doc', kind)),
    );
    return documents.filter((document) => document instanceof CertificateRequestDocument);
  }
}

/** A certificate may be re-issued from some days before its end on. */
export function checkCertValidDate({ ValidTo }: CryptoCertificate, today = new Date()): boolean {
  const { RegenCertDays } = SecuritySettings.Instance.CryptoLib;
  return !RegenCertDays || !ValidTo || DateUtils.dayDifference(ValidTo, today) <= RegenCertDays;
}
