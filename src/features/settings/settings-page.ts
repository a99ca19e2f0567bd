import { Component, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/common';
import { catchError, map, of } from 'rxjs';
import { AppService } from '@/core/session';
import { UserSettings } from '@/core/settings';
import { BiometricsError, Phone } from '@/platform';
import { SwitchToggleControlComponent } from '@/ui/forms';
import { IconName, MenuEntry, MenuListComponent } from '@/ui/kit';
import { PageComponent } from '@/ui/shell';
import { SecurityService } from '@/user';
import { PushSwitchComponent } from './push-switch';
import { TouchIdToggleForm } from './toggle-forms';

/** The ways to the login, the password, the keys and SMS informing, and the switches of this phone. */
@Component({
  selector: 'vn-settings-page',
  imports: [MenuListComponent, PageComponent, PushSwitchComponent, SwitchToggleControlComponent],
  template: `
    <vn-page title="Настройки">
      <div class="stack">
        <vn-menu-list [entries]="entries" />
        @if (TouchIdControlVisible()) {
          <div class="card card_pad"><switch-toggle-control [model]="touchId.toggle" /></div>
        }
        @if (PushControlVisible) {
          <vn-push-switch />
        }
      </div>
    </vn-page>
  `,
})
export class SettingsPage {
  private readonly navigation = inject(NavController);
  private readonly app = inject(AppService);

  protected readonly entries = [
    this.link('Изменить логин', 'user', 'login'),
    this.link('Изменить пароль', 'lock', 'password'),
    this.link('USB Токен', 'key', 'token'),
    this.link('Pay Control', 'shield', 'pay-control'),
    this.link('Уведомления', 'bell', 'notifications'),
  ];
  protected readonly touchId = new TouchIdToggleForm(this.app.TouchIdEnabled);
  /**
   * Whether the switch for biometrics shows: also where no finger is enrolled yet, since the user may still do that.
   */
  protected readonly TouchIdControlVisible = toSignal(
    inject(SecurityService)
      .checkFingerPrintAvailable()
      .pipe(
        map(() => true),
        catchError((error) => of(error instanceof BiometricsError && error.code !== 'BIOMETRIC_UNAVAILABLE')),
      ),
  );
  protected readonly PushControlVisible =
    UserSettings.Instance.Basic.PushEnable && inject(Phone).system !== 'web';

  constructor() {
    this.touchId.changes.pipe(takeUntilDestroyed()).subscribe((isOn) => (this.app.TouchIdEnabled = !!isOn));
  }

  private link(title: string, icon: IconName, path: string): MenuEntry {
    return { title, icon, run: () => void this.navigation.navigateForward(`/cabinet/settings/${path}`) };
  }
}
