import { Injectable, inject } from '@angular/core';
import { GoBackService } from '@/core/navigation';
import { ModalService, OpenFrames } from '@/ui/dialogs';

/** Tells what is open, and keeps the user from closing it while its request runs. */
@Injectable({ providedIn: 'root' })
export class ModalStateService {
  private readonly modalService = inject(ModalService);
  private readonly frames = inject(OpenFrames);
  private readonly goBackService = inject(GoBackService);
  private release?: () => void;

  /** A dialog, a sheet or a message is on the screen. */
  get IsOpenModal(): boolean {
    return this.frames.top() !== undefined;
  }

  /** The component of the page's dialog. */
  get InnerComponentInstanse(): unknown {
    return this.modalService.pageDialog?.instance;
  }

  get closeDisable(): boolean {
    return this.release !== undefined;
  }

  /** The cross, the shade and the back button do nothing until `enableModal`. */
  disableModal(): void {
    this.release ??= this.goBackService.disableGoingBack();
  }

  enableModal(): void {
    this.release?.();
    this.release = undefined;
  }
}
