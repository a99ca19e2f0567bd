import { Injectable, inject } from '@angular/core';
import { Observable, finalize, map, merge, take, tap } from 'rxjs';
import { ModalService } from '@/ui/dialogs';
import { CodeDialogComponent, CodeRequest } from './code-dialog';

/** Lets the user confirm something with a code from the bank. */
@Injectable({ providedIn: 'root' })
export class CodeDialogService {
  private readonly modalService = inject(ModalService);

  /**
   * Opens the dialog and delivers whether the bank accepted a code; false means that the user gave up.
   * To unsubscribe closes it.
   */
  ask(request: CodeRequest): Observable<boolean> {
    const container = this.modalService.show(
      CodeDialogComponent,
      { request },
      {
        place: request.staysOpen ? 'main' : 'confirm',
        sheetClass: request.isFullScreen ? 'modal-layout_full' : '',
        offOverlayClose: true,
      },
    );
    const dialog = container.instance;
    merge(container.onClose, container.onDestroy).subscribe(() => dialog.leave());
    let stays = false;
    return merge(dialog.submit.pipe(map(() => true)), dialog.cancel.pipe(map(() => false))).pipe(
      take(1),
      tap((isAccepted) => (stays = isAccepted && !!request.staysOpen)),
      finalize(() => {
        if (!stays && container.isOpen) {
          container.close();
        }
      }),
    );
  }
}
