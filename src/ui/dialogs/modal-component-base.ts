import { Subject } from 'rxjs';

/** What every component shown by `ModalService.showModal` is. */
export abstract class ModalComponentBase {
  /** Asks to be closed without a result. */
  readonly cancel = new Subject<void>();
  /** Reports a result; whoever opened the dialog decides whether it closes. */
  readonly submit = new Subject<unknown>();

  /** Fills the component; called by whoever opens the dialog, before it is shown. */
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- each dialog takes what it needs
  initialize(..._args: any[]): void {}
}

/** A dialog that ends itself. */
export abstract class ModalPageBase extends ModalComponentBase {
  /** Reports the data, when there is any, and closes. */
  dismiss(data?: unknown): void {
    if (data !== undefined) this.submit.next(data);
    this.cancel.next();
  }
}
