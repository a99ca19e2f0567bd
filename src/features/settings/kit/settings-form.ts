import { Component, effect, model, output, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { SwitchToggleControlComponent } from '@/ui/forms';
import { MenuEntry, MenuListComponent } from '@/ui/kit';
import { TouchIdToggleForm } from '../toggle-forms';

export interface SettingsValue {
  /** A finger or the face may stand in for the PIN. */
  readonly IsAvailable: boolean;
  /** Kept as it is: the form has no field for it. */
  readonly LockoutTimeout?: number;
}

/** The settings in short. Its host says what the two entries open. */
@Component({
  selector: 'vn-settings',
  imports: [MenuListComponent, SwitchToggleControlComponent],
  template: `
    <h2 class="text-head">Общие</h2>
    <div class="card card_pad"><switch-toggle-control [model]="form.toggle" /></div>
    <vn-menu-list [entries]="entries" />
  `,
  host: { class: 'stack stack_close' },
})
export class SettingsFormComponent {
  readonly model = model.required<SettingsValue>();
  readonly passwordChange = output<void>();
  readonly pinCodeChange = output<void>();

  protected readonly form = new TouchIdToggleForm(false);
  protected readonly entries: MenuEntry[] = [
    { title: 'Сменить пароль', icon: 'lock', run: () => this.passwordChange.emit() },
    { title: 'Сменить ПИН-код', icon: 'key', run: () => this.pinCodeChange.emit() },
  ];

  constructor() {
    effect(() => {
      const { IsAvailable } = this.model();
      untracked(() => this.form.toggle.setSilently(IsAvailable));
    });
    this.form.changes
      .pipe(takeUntilDestroyed())
      .subscribe((isOn) => this.model.update((value) => ({ ...value, IsAvailable: !!isOn })));
  }
}
