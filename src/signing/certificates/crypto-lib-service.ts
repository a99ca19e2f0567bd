import { Injectable, inject } from '@angular/core';
import { Observable, map, of, tap } from 'rxjs';
import { ErrorModel, RequestOptionsArgs, readData, requestService } from '@/core/http';
import { SecuritySettings } from '@/core/settings';
import { ServerRecord } from '@/core/utilities';
import { CryptoTypeCode } from '@/signing/ways';
import { CacheType, DataService } from '@/user';
import { CryptoCertificate } from './crypto-certificate';
import { CryptoLibrary, getBuiltInLibraries } from './crypto-library';

const CRYPTO_SERVICE_LIST_KEY = 'CRYPTO_SERVICE_LIST_KEY';
const CRYPTO_LINK_LIST_KEY = 'CRYPTO_LINK_LIST_KEY';

/** The user's ways to sign at the active company. */
@Injectable({ providedIn: 'root' })
export class CryptoLibService {
  private readonly requestService = inject(requestService);
  private readonly dataService = inject(DataService);

  /** The user's certificates; with `refresh` as the bank has them now. */
  getCryptoServicesList(
    refresh = false,
    options?: Pick<RequestOptionsArgs, 'isQuiet'>,
  ): Observable<CryptoCertificate[]> {
    if (refresh) {
      this.dataService.dataChange(CRYPTO_SERVICE_LIST_KEY);
    }
    return this.dataService.runCached({ key: CRYPTO_SERVICE_LIST_KEY, type: CacheType.Personal }, () =>
      readData(
        this.requestService.get<object | null>(
          SecuritySettings.Instance.EndPoints.GetCryptoServicesList,
          options,
        ),
      ).pipe(
        map(readCertificates),
        tap(({ length }) => {
          // The bank may let the user sign from any moment on: that there is no way to do so isn't kept.
          if (length === 0) {
            this.dataService.removeByKey(CRYPTO_SERVICE_LIST_KEY);
          }
        }),
      ),
    );
  }

  getCryptoLibId(type: CryptoTypeCode, fromServer = true): Observable<string> {
    return this.getCryptoLinkList(fromServer).pipe(
      map((libraries) => {
        const library = libraries.find(({ Type }) => Type === type);
        if (!library) {
          throw ErrorModel.create('Выбранный тип криптобиблиотеки не доступен');
        }
        return library.LibId;
      }),
    );
  }

  getCryptoLinkList(fromServer = true): Observable<CryptoLibrary[]> {
    if (!fromServer) {
      return of(getBuiltInLibraries());
    }
    return this.dataService.runCached({ key: CRYPTO_LINK_LIST_KEY, type: CacheType.Public }, () =>
      readData(
        this.requestService.get<object | null>(SecuritySettings.Instance.EndPoints.GetCryptoLibsLinks, {
          params: { withDeviceNotSupporting: true },
        }),
      ).pipe(map(readLibraries)),
    );
  }
}

function readCertificates(answer: object | null): CryptoCertificate[] {
  return new ServerRecord(answer).list('certificate').map((record) => new CryptoCertificate(record));
}

function readLibraries(answer: object | null): CryptoLibrary[] {
  return new ServerRecord(answer).list('cryptoLink').map((record) => new CryptoLibrary(record));
}
