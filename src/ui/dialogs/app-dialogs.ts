import { ComponentRef, Injectable, inject } from '@angular/core';
import { Observable, Subject } from 'rxjs';
import { Dialogs, FileAction } from '@/core/dialogs';
import { FileActionModal } from './file-action-modal';
import { MessageDialogComponent } from './message-dialog';
import { ModalButtonModel } from './modal-button-model';
import { ModalService } from './modal-service';
import { OpenFrames } from './open-frames';

/** A wait as short as this needs no word, in ms. */
const moment = 500;

/** What core says to the user and asks, in the app's dialogs. */
@Injectable({ providedIn: 'root' })
export class AppDialogs extends Dialogs {
  private readonly modalService = inject(ModalService);
  private readonly frames = inject(OpenFrames);

  showError(error: unknown): void {
    this.modalService.showError(error);
  }

  showSuccess(text: string): void {
    this.modalService.showSuccess(text);
  }

  showWait(text: string): () => void {
    let message: ComponentRef<MessageDialogComponent> | undefined;
    const later = setTimeout(() => (message = this.modalService.showStatic(text)), moment);
    return () => {
      clearTimeout(later);
      message?.instance.closeLayer();
    };
  }

  goBack(): boolean {
    return this.frames.back();
  }

  askToExit(): Observable<void> {
    const agreed = new Subject<void>();
    this.modalService.showConfirm(
      'Вы уверены, что хотите закрыть приложение?',
      new ModalButtonModel('Да', () => agreed.next()),
      new ModalButtonModel('Нет'),
      undefined,
      { isCancelBtnLink: true },
    );
    return agreed;
  }

  chooseFileAction(actions: readonly FileAction[], perform: (action: FileAction) => Promise<void>): void {
    const container = this.modalService.showModal(FileActionModal);
    const dialog = container.InnerComponent.instance;
    dialog.initialize(actions);
    const carryOut = async (action: FileAction) => {
      dialog.Loading.set(true);
      try {
        await perform(action);
        container.close();
      } catch (error) {
        this.modalService.showError(error);
      }
      dialog.Loading.set(false);
    };
    dialog.submit.subscribe((action) => void carryOut(action));
    void container.open();
  }
}
