import { JsonPipe } from '@angular/common';
import { Component, signal } from '@angular/core';
import { SwitchToggleControlComponent } from '@/ui/forms';
import { UiButtonComponent } from '@/ui/kit';
import { Sample, SectionPage } from '@/ui/showcase';
import { FirebaseToggleForm } from '../toggle-forms';
import { ConfirmedLoginChangeComponent } from './confirmed-login-change';
import { SettingsFormComponent, SettingsValue } from './settings-form';

/** The forms of settings that no page shows. */
@Component({
  selector: 'vn-settings-section',
  imports: [
    ConfirmedLoginChangeComponent,
    JsonPipe,
    Sample,
    SectionPage,
    SettingsFormComponent,
    SwitchToggleControlComponent,
    UiButtonComponent,
  ],
  template: `
    <vn-section title="Настройки">
      <vn-sample title="Короткая форма">
        <vn-settings
          [(model)]="value"
          (passwordChange)="asked.set('пароль')"
          (pinCodeChange)="asked.set('ПИН-код')"
        />
        <p role="status">{{ value() | json }} {{ asked() }}</p>
      </vn-sample>
      <vn-sample title="Переключатель с двумя подписями">
        <switch-toggle-control [model]="notices.toggle" />
      </vn-sample>
      <vn-ui-button type="secondary" (onClick)="switchOff()">Выключить всё</vn-ui-button>
      <vn-sample title="Смена логина с подтверждением"><vn-confirmed-login-change /></vn-sample>
    </vn-section>
  `,
})
export class SettingsSection {
  protected readonly value = signal<SettingsValue>({ IsAvailable: false, LockoutTimeout: 30 });
  protected readonly asked = signal('');
  protected readonly notices = new FirebaseToggleForm(true);

  protected switchOff(): void {
    this.value.update((value) => ({ ...value, IsAvailable: false }));
    this.notices.fromModel(false);
  }
}
