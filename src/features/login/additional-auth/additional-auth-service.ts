import type { Observable } from 'rxjs';
import type { CryptoLibrary } from '@/signing/certificates';
import type { SecurityModel } from '@/signing/confirmation';

/** How far the second step of a login has come. */
export interface AdditionalAuthModel {
  readonly Success: boolean;
  readonly Canceled: boolean;
  readonly SecurityModel: SecurityModel;
}

/**
 * The second factor that a bank may ask for at a login, by the status 461. None comes with the app: a release that
 * provides one draws its screen from `AdditionalAuthFormManager`. The login goes on once a model says `Success`.
 */
export abstract class AdditionalAuthService {
  /** What the bank asks for; on a restart it sends a new code. */
  abstract startAdditionalAuth(isRestart?: boolean): Observable<AdditionalAuthModel>;
  /** Sends what the user entered, and delivers the bank's verdict. */
  abstract additionalAuth(model: AdditionalAuthModel, extra?: unknown): Observable<AdditionalAuthModel>;
  abstract getData(library: CryptoLibrary): Observable<unknown>;
}
