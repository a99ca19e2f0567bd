import { Component, effect, inject, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize, map } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { UserPresence } from '@/core/session';
import { ModalService } from '@/ui/dialogs';
import { SwitchToggleControlComponent } from '@/ui/forms';
import { LoadedComponent, LoaderComponent } from '@/ui/shell';
import { CompanyData, PushLogicService } from '@/user';
import { PushToggleForm } from './toggle-forms';

/** Switches push notices to this phone on and off. It stands where the bank says that it does. */
@Component({
  selector: 'vn-push-switch',
  imports: [LoadedComponent, LoaderComponent, SwitchToggleControlComponent],
  template: `
    <vn-loaded [data]="isRegistered" failedTitle="Не удалось узнать, включены ли push-уведомления">
      <loader while-loading loading typeBlock />
      <div class="card card_pad" [attr.aria-busy]="form.toggle.Readonly">
        <switch-toggle-control [model]="form.toggle" />
      </div>
    </vn-loaded>
  `,
})
export class PushSwitchComponent {
  private readonly pushLogic = inject(PushLogicService);
  private readonly modalService = inject(ModalService);

  protected readonly form = new PushToggleForm(false);
  protected readonly isRegistered = new CompanyData({
    load: () => this.pushLogic.checkToggle().pipe(map((isOn) => ({ isOn }))),
    // The permission may have been given or withdrawn in the phone's settings.
    reloadOn: inject(UserPresence).onReturn,
    isForm: true,
  });

  constructor() {
    this.form.setPlatform(this.pushLogic.getPlatformType());
    effect(() => {
      const { isOn = false } = this.isRegistered.value() ?? {};
      untracked(() => this.show(isOn));
    });
    this.form.changes.pipe(takeUntilDestroyed()).subscribe((isOn) => this.turn(!!isOn));
  }

  /** The switch rests meanwhile: of two changes that overlap, nobody knows which the bank takes last. */
  private turn(isOn: boolean): void {
    this.form.toggle.setReadonly(true, { emitEvent: false });
    (isOn ? this.pushLogic.activeToggle(this.form.getPlatform()) : this.pushLogic.deletePushSubscribe())
      .pipe(finalize(() => this.form.toggle.setReadonly(false, { emitEvent: false })))
      .subscribe({
        // An answer from before the change may have come meanwhile.
        next: () => this.show(isOn),
        error: (error: unknown) => {
          this.show(!isOn);
          this.modalService.showError(error);
          // Only the bank knows what a change without an answer has done. After a refusal the user isn't asked again.
          if (ErrorModel.safeCast(error).IsUnanswered) {
            this.isRegistered.load();
          }
        },
      });
  }

  private show(isOn: boolean): void {
    this.form.toggle.setSilently(isOn);
  }
}
