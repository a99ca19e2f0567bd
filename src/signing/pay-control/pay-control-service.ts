import { Injectable, inject } from '@angular/core';
import { Observable, map } from 'rxjs';
import { ContentType, ErrorModel, readData, requestService } from '@/core/http';
import { PayControlSettings } from '@/core/settings';
import { ServerRecord } from '@/core/utilities';
import { CacheType, DataService } from '@/user';
import { PayControlCertificateInfo } from './pay-control-certificate-info';

/** With which a new key is asked for. */
export interface KeyRequest {
  readonly certId: string;
  readonly code: string;
  readonly codeType: string;
}

/** The requests that a user can make about the key. */
export type PayControlRequest = 'paycontrol_on' | 'paycontrol_off' | 'paycontrol_renew';

/** What the bank knows of the user's PayControl key. */
@Injectable({ providedIn: 'root' })
export class PayControlService {
  private readonly requestService = inject(requestService);
  private readonly dataService = inject(DataService);

  getPayControlCertInfo(certId: string, useCache = true): Observable<PayControlCertificateInfo> {
    const key = `PAYCONTROL_INFO_KEYID_${certId}`;
    if (!useCache) {
      this.dataService.removeByKey(key);
    }
    return this.dataService.runCached({ key, type: CacheType.Personal }, () =>
      readData(
        this.requestService.get<object>(PayControlSettings.Instance.EndPoints.GetPayControlCertInfo + certId),
      ).pipe(map((info) => new PayControlCertificateInfo(info))),
    );
  }

  /** Lets the bank look up the key's owner. Nobody needs its answer. */
  getPayControlUserInfo(certId: string): Observable<unknown> {
    const { GetUserInfoByPayControl } = PayControlSettings.Instance.EndPoints;
    return this.requestService.get(GetUserInfoByPayControl, { params: { id: certId } });
  }

  /** What the bank hands the key over for: "DEVICE_ID", or "NOTIFY" for a code that it sends now. */
  getPayControlKeyInfoType(certId: string): Observable<string> {
    const { GetPayControlKeyInfoType } = PayControlSettings.Instance.EndPoints;
    return readData(this.requestService.post<object>(GetPayControlKeyInfoType, { certId })).pipe(
      map((answer) => new ServerRecord(answer).text('codeType')),
    );
  }

  /** The key as the phone's store takes it. */
  getPayControlKeyInfo(request: KeyRequest): Observable<string> {
    const { GetPayControlKeyInfo } = PayControlSettings.Instance.EndPoints;
    return readData(
      this.requestService.post<string>(GetPayControlKeyInfo, request, {
        contentType: ContentType.TextXml,
        responseType: 'text',
      }),
    ).pipe(map(required));
  }

  /** What the bank says of a certificate that has no key yet. */
  getPayControlCertId(): Observable<unknown> {
    return readData(this.requestService.getLocked(PayControlSettings.Instance.EndPoints.GetPayControlCertId));
  }

  /** Lets the bank replace the key; phones have to fetch the new one. */
  updatePayControlKey(): Observable<unknown> {
    return readData(
      this.requestService.postLocked(PayControlSettings.Instance.EndPoints.UpdatePayControlKey, {}),
    );
  }

  /** Creates the document with which the user asks for it, and gives its id. */
  requestPayControl(request: PayControlRequest, id?: string): Observable<string> {
    const { RequespPayControl } = PayControlSettings.Instance.EndPoints;
    return readData(
      this.requestService.postLocked<object>(RequespPayControl + request, id ? { id } : {}),
    ).pipe(map((answer) => required(new ServerRecord(answer).text('id'))));
  }
}

/** An answer without the key or the id that it is to bring is no answer. */
function required(text: string | null): string {
  if (!text?.trim()) {
    throw new ErrorModel();
  }
  return text;
}
