import { Injectable, inject } from '@angular/core';
import { Observable, map, merge, take, tap } from 'rxjs';
import { ModalService } from '@/ui/dialogs';
import { CodeDialogComponent, CodeRequest } from './code-dialog';

/** Lets the user confirm something with a code from the bank. */
@Injectable({ providedIn: 'root' })
export class CodeDialogService {
  private readonly modalService = inject(ModalService);

  /** Opens the dialog and delivers whether the bank accepted a code; false means that the user gave up. */
  ask(request: CodeRequest): Observable<boolean> {
    const container = this.modalService.showModal(CodeDialogComponent, { isConfirm: true });
    const dialog = container.InnerComponent.instance;
    dialog.initialize(request);
    container.onClose.subscribe(() => dialog.leave());
    void container.open('', { offOverlayClose: true });
    return merge(dialog.submit.pipe(map(() => true)), dialog.cancel.pipe(map(() => false))).pipe(
      take(1),
      tap(() => container.close()),
    );
  }
}
