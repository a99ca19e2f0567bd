import { AsyncSubject, Observable, merge, take } from 'rxjs';
import type { ModalContainer, ModalService } from '@/ui/dialogs';
import type { StatementPrintFormModel } from '../statement-form/statement-print-form-model';
import { HistoryPrintModalComponent } from './history-print-modal';

/** An open dialog of a statement. When the user leaves it during awaited work, a message takes its place. */
export class PrintDialog {
  /** The user asks for the statement. */
  readonly submit: Observable<void>;
  /** Neither the dialog nor the message is there any more. */
  readonly closed = new AsyncSubject<void>();

  private readonly sheet: ModalContainer<HistoryPrintModalComponent>;
  private message?: ReturnType<ModalService['showStatic']>;
  private isWaiting = false;

  constructor(modalService: ModalService, model?: StatementPrintFormModel, sheetClass?: string) {
    this.sheet = modalService.show(HistoryPrintModalComponent, { model }, { sheetClass });
    const { instance, onClose, onDestroy } = this.sheet;
    this.submit = instance.submit;
    merge(instance.cancel, onClose)
      .pipe(take(1))
      .subscribe(() => {
        if (this.isWaiting) {
          this.message = modalService.showStatic('Подготовка выписки...');
        } else {
          this.close();
        }
      });
    onDestroy.subscribe(() => this.message ?? this.close());
  }

  startWaiting(): void {
    this.isWaiting = true;
  }

  /** The work has ended: the message goes, a dialog that is still open stays. */
  stopWaiting(): void {
    this.isWaiting = false;
    if (this.message) {
      this.close();
    }
  }

  close(): void {
    this.isWaiting = false;
    if (this.sheet.isOpen) {
      this.sheet.close();
    }
    this.message?.instance.closeLayer();
    this.closed.next();
    this.closed.complete();
  }
}
