import { Observable } from 'rxjs';

/** Tells the user that there is no connection. The dialogs provide it. */
export abstract class NoConnectionDialog {
  /**
   * Opens the dialog. Its button calls `retry`, which sends the waiting requests again: the dialog closes
   * when that stream delivers and stays when it fails. The returned stream completes when the dialog is
   * gone, whatever closed it.
   */
  abstract open(retry: () => Observable<unknown>): Observable<void>;
}
