import { ComponentRef, Injectable, inject } from '@angular/core';
import { Observable, filter, from, map, merge, takeUntil } from 'rxjs';
import { Dialogs, FileAction } from '@/core/dialogs';
import { firstValueIfAny } from '@/core/utilities';
import { MessageDialogComponent } from './message-dialog';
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
    const title = 'Вы уверены, что хотите закрыть приложение?';
    return from(this.modalService.confirm({ title, no: 'Нет', isCancelBtnLink: true })).pipe(
      filter(Boolean),
      map(() => undefined),
    );
  }

  async chooseFileAction(
    actions: readonly FileAction[],
    perform: (action: FileAction) => Observable<unknown>,
  ): Promise<void> {
    const { FileActionModal } = await import('./file-action-modal');
    let isChosen = false;
    // A lock of the app leaves it open while a file is on its way: only the user gives up.
    const container = this.modalService.show(FileActionModal, { actions }, { offCloseAll: () => isChosen });
    const dialog = container.instance;
    // A logout removes it without closing it.
    const left = merge(container.onClose, container.onDestroy);
    const carryOut = async (action: FileAction) => {
      // The choice arrives a moment after the tap.
      if (isChosen || !container.isOpen) {
        return;
      }
      isChosen = true;
      dialog.Loading.set(true);
      try {
        await firstValueIfAny(perform(action).pipe(takeUntil(left)));
        container.close();
      } catch (error) {
        isChosen = false;
        this.modalService.showError(error);
      }
      dialog.Loading.set(false);
    };
    dialog.submit.subscribe((action) => void carryOut(action));
  }
}
