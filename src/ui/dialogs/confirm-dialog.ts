/*
 * Holds what a question shows and ends it after an answer. The opener fills it through
 * `initialize`; `answer` runs the given button's own action, then asks through `cancel` to be
 * closed.
 */
import { Component } from '@angular/core';
import { UiButtonComponent } from '@/ui/kit';
import { ModalButtonModel } from './modal-button-model';
import { ModalComponentBase } from './modal-component-base';

/** A question with one or two answers; `ModalService.showConfirm` asks it. */
@Component({
  selector: 'vn-confirm-dialog',
  imports: [UiButtonComponent],
  templateUrl: './confirm-dialog.html',
})
export class ConfirmDialogComponent extends ModalComponentBase {
  protected title = '';
  /** May carry line breaks and other plain markup. */
  protected message?: string;
  protected okButton = new ModalButtonModel('Да');
  protected cancelButton: ModalButtonModel | null = new ModalButtonModel('Отмена');
  protected isCancelBtnLink = false;

  /**
   * Leaving out `cancelButton` puts null in place of the field's initial 'Отмена', so a second
   * answer has to be passed explicitly.
   */
  initialize(
    title: string,
    okButton: ModalButtonModel,
    cancelButton: ModalButtonModel | null = null,
    message?: string,
    isCancelBtnLink = false,
  ): void {
    this.title = title;
    this.okButton = okButton;
    this.cancelButton = cancelButton;
    this.message = message;
    this.isCancelBtnLink = isCancelBtnLink;
  }

  protected answer(button: ModalButtonModel): void {
    // The action runs first, since `cancel` carries no answer. If it throws, the question isn't
    // asked to close.
    button.onClick();
    this.cancel.next();
  }
}
