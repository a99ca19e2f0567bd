import { Component, signal } from '@angular/core';
import { Subject } from 'rxjs';
import { IconComponent, IconName, SpinnerComponent, UiButtonComponent } from '@/ui/kit';
import { ModalLayoutComponent } from './modal-layout';

export type MessageKind = 'isError' | 'isAttention' | 'isInfo' | 'isSuccess' | 'isStatic';

const icons: Partial<Record<string, IconName>> = {
  isError: 'error',
  isAttention: 'warning',
  isInfo: 'info',
  isSuccess: 'success',
};

/** A message over everything that the user works with. `ModalService` creates and fills it. */
@Component({
  selector: 'vn-message-dialog',
  imports: [IconComponent, ModalLayoutComponent, SpinnerComponent, UiButtonComponent],
  templateUrl: './message-dialog.html',
  styleUrl: './message-dialog.css',
})
export class MessageDialogComponent {
  title = '';
  /** May carry line breaks and other plain markup. */
  message = '';
  /** A `MessageKind`, or a class of the caller's own. */
  css = 'isInfo';

  /** The message has closed. */
  readonly close = new Subject<void>();

  readonly opened = signal(true);

  protected get icon(): IconName | undefined {
    return icons[this.css];
  }

  closeLayer(): void {
    if (!this.opened()) {
      return;
    }
    this.opened.set(false);
    setTimeout(() => {
      this.close.next();
      this.close.complete();
    }, 100);
  }
}
