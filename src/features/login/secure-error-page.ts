import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/common';
import { SecureStorageService } from '@/core/session';
import { Phone } from '@/platform';
import { ModalService } from '@/ui/dialogs';
import { IconComponent, UiButtonComponent } from '@/ui/kit';
import { EntryComponent } from './entry';

/** Stops the user of a phone without a screen lock: there is no place on it to keep secrets. */
@Component({
  selector: 'vn-secure-error-page',
  imports: [EntryComponent, IconComponent, UiButtonComponent],
  template: `
    <vn-entry>
      <vn-icon name="lock" />
      <h1>Настройте<br />блокировку телефона,<br />чтобы войти в приложение</h1>
      <p>Это нужно для защиты<br />ваших данных</p>
      <vn-ui-button type="secondary" (onClick)="openSettings()">Перейти к настройкам</vn-ui-button>
    </vn-entry>
  `,
  styles: `
    vn-icon {
      align-self: center;
      width: 64px;
      height: 64px;
      color: var(--accent);
    }
    h1,
    p {
      text-align: center;
    }
    p {
      margin-bottom: var(--s5);
      color: var(--on-dark-2);
    }
  `,
})
export class SecureErrorPage {
  private readonly phone = inject(Phone);
  private readonly navigation = inject(NavController);
  private readonly secureStorage = inject(SecureStorageService);

  constructor() {
    inject(ModalService).closeAll();
    this.phone.application.resumed.pipe(takeUntilDestroyed()).subscribe(() => this.checkAgain());
  }

  protected openSettings(): void {
    this.phone.application.openSecuritySettings();
  }

  /** The user may come back with a screen lock. */
  private checkAgain(): void {
    this.secureStorage.check().then(
      () => this.navigation.navigateRoot('/'),
      () => undefined,
    );
  }
}
