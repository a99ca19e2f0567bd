import { Observable } from 'rxjs';

export type FileAction = 'share' | 'open' | 'save';

/** What core says to the user and asks. The layer of the dialogs provides it. */
export abstract class Dialogs {
  abstract showError(error: unknown): void;
  abstract showSuccess(text: string): void;
  /** Says what the user waits for, unless it is over in a moment; call the returned function at the end. */
  abstract showWait(text: string): () => void;

  /** Does for the topmost dialog what the phone's back button does; false when none is open. */
  abstract goBack(): boolean;

  /** Asks whether to close the app; delivers when the user agrees. */
  abstract askToExit(): Observable<void>;

  /**
   * Asks what to do with a file and shows that it is being done. Closes when that has succeeded; after a
   * failure, which it shows, the user can choose again. Who closes it earlier gives up: `perform` is unsubscribed.
   * Resolves as soon as the user is asked.
   */
  abstract chooseFileAction(
    actions: readonly FileAction[],
    perform: (action: FileAction) => Observable<unknown>,
  ): Promise<void>;
}
