/*
 * Carries out the requests of the core layer through `ModalService` and `OpenFrames`. Messages and
 * the step back are passed straight on, while the question about leaving and the choice for a file
 * tie a dialog's buttons to the caller's stream or function.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, Subject } from 'rxjs';
import { Dialogs, FileAction } from '@/core/dialogs';
import { FileChooseActionComponent } from './file-choose-action';
import { ModalButtonModel } from './modal-button-model';
import { ModalService } from './modal-service';
import { OpenFrames } from './open-frames';

/** What the layers below have to say and to ask. */
@Injectable({ providedIn: 'root' })
export class CoreDialogs extends Dialogs {
  private readonly modalService = inject(ModalService);
  private readonly frames = inject(OpenFrames);

  showError(error: unknown): void {
    this.modalService.showError(error);
  }

  showSuccess(text: string): void {
    this.modalService.showSuccess(text);
  }

  goBack(): boolean {
    return this.frames.back();
  }

  askToExit(): Observable<void> {
    // Emits on 'Да' only; 'Нет' sends nothing. The question is asked at the call and a `Subject`
    // replays nothing, so the caller should subscribe at once.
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
    const container = this.modalService.showModal(FileChooseActionComponent);
    const dialog = container.InnerComponent.instance;
    dialog.initialize(actions);
    dialog.OnAction.subscribe(async (action) => {
      dialog.running.set(action);
      try {
        await perform(action);
        container.close();
      } catch (error) {
        // The sheet stays open after a failure: once `running` is null again, the user can choose
        // 'share' after a failed 'save'.
        this.modalService.showError(error);
      }
      dialog.running.set(null);
    });
    // Comes last, when the actions and the listener are in place.
    void container.open();
  }
}
