import { Observable } from 'rxjs';

/** What the bank can have warnings about. */
export interface WarnedRequest {
  IgnoreWarnings?: boolean;
}

/** Lets the user answer to what the bank asks back. The signing layer provides it. */
export abstract class AbstractConfirmationManager {
  /**
   * Runs an operation. When the bank only has warnings, the user reads them and may go on: then `IgnoreWarnings` is
   * set on the request and the operation runs once more. Ends without a value when the user doesn't.
   */
  abstract handleWarnings<Request extends WarnedRequest, Result>(
    operation: (request: Request) => Observable<Result>,
    request: Request,
  ): Observable<Result>;
}
