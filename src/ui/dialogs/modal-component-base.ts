import { Subject } from 'rxjs';

/** What every component is that `ModalService` opens as a dialog. It may report a result. */
export abstract class ModalComponentBase<Result = unknown> {
  /** Asks to be closed without a result. */
  readonly cancel = new Subject<void>();
  /** Reports a result; whoever opened the dialog decides whether it closes. */
  readonly submit = new Subject<Result>();
}

/** A dialog that ends itself. */
export abstract class ModalPageBase<Result = unknown> extends ModalComponentBase<Result> {
  /** Reports the data, when there is any, and closes. */
  dismiss(data?: Result): void {
    if (data !== undefined) {
      this.submit.next(data);
    }
    this.cancel.next();
  }
}
