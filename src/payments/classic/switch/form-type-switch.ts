/*
 * Keeps a switch and the two-way `form` in step. A flip by the user builds the other kind of form
 * and puts it into `form`, while a new `form` from outside sets the switch. If the change fails,
 * the former form stays and the switch goes back.
 */
import { Component, effect, inject, model, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { EMPTY, catchError, switchMap } from 'rxjs';
import { ModalService } from '@/ui/dialogs';
import { GenericControlComponent, SwitchControlModel, SwitchKind } from '@/ui/forms';
import { TransferPaymentOrderFormManagerService } from '../../forms';
import type { TransferPaymentOrderFormModel } from '../../forms';
import { changeFormType } from './change-form-type';

/** The switch between the full and the classic form of a payment in rubles: it replaces `form` by the other one. */
@Component({
  selector: 'vn-form-type-switch',
  imports: [GenericControlComponent],
  template: `<generic-control [model]="toggleFormControl" />`,
})
export class FormTypeSwitchComponent {
  readonly form = model.required<TransferPaymentOrderFormModel>();

  protected readonly toggleFormControl = new SwitchControlModel('ToggleForm', false, {
    label: 'Классическая форма',
    type: SwitchKind.Reverse,
  });

  private readonly manager = inject(TransferPaymentOrderFormManagerService);
  private readonly modalService = inject(ModalService);

  constructor() {
    // Runs again whenever `form` is replaced, by the parent or by this component.
    effect(() => this.showKind());
    // On a full form a flip to `true` differs from `FormClassic` and starts the change; an equal
    // value needs none. `switchMap` drops a change still under way when the user flips back.
    this.toggleFormControl.ValueChanges.pipe(
      switchMap((classic) => (classic === this.form().FormClassic ? EMPTY : this.changeFormType())),
      takeUntilDestroyed(),
    ).subscribe((form) => this.form.set(form));
  }

  private showKind(): void {
    const { FormClassic } = this.form();
    // `untracked` leaves `form` as the one signal that can run the effect again.
    untracked(() => this.toggleFormControl.setSilently(FormClassic));
  }

  private changeFormType() {
    return changeFormType(this.manager, this.form()).pipe(
      catchError((error: unknown) => {
        // `form` hasn't changed, so the effect won't run and the switch has to be set back by
        // hand. Catching the error in here, inside `switchMap`, keeps later flips working.
        this.showKind();
        this.modalService.showError(error);
        return EMPTY;
      }),
    );
  }
}
