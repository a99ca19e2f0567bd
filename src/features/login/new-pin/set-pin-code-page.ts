import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/common';
import { GlobalEventService } from '@/core/events';
import { AppService, SessionLock } from '@/core/session';
import { ModalButtonModel, ModalService } from '@/ui/dialogs';
import { BaseUserService, SecurityService } from '@/user';
import { EntryComponent } from '../entry';
import { SetPinCodeFormComponent } from './set-pin-code-form';

/** After the first login on a phone: the user sets a PIN, and may let a finger or the face stand in for it. */
@Component({
  selector: 'vn-set-pin-code-page',
  imports: [EntryComponent, SetPinCodeFormComponent],
  template: `
    <vn-entry>
      <vn-set-pin-code-form (success)="offerBiometrics()" (error)="backToLogin()" />
    </vn-entry>
  `,
})
export class SetPinCodePage {
  private readonly events = inject(GlobalEventService);
  private readonly sessionLock = inject(SessionLock);
  private readonly userService = inject(BaseUserService);
  private readonly securityService = inject(SecurityService);
  private readonly modalService = inject(ModalService);
  private readonly navigation = inject(NavController);
  private readonly app = inject(AppService);

  /** Without a PIN the login isn't finished, and its password isn't kept. */
  protected backToLogin(): void {
    this.userService.logout();
  }

  /** Every new PIN starts without biometrics, whatever an earlier user of the phone chose. */
  protected offerBiometrics(): void {
    this.events.authorizationEvent();
    this.app.TouchIdEnabled = false;
    if (!this.sessionLock.isUnlocked()) {
      // The user was away for long while the PIN was being stored: the cabinet asks for it.
      this.openCabinet();
      return;
    }
    this.sessionLock.unlock('newPin');
    const question = this.modalService.showConfirm(
      'Использовать для входа биометрические данные?',
      new ModalButtonModel('Да', () => this.checkBiometrics()),
      new ModalButtonModel('Нет', () => this.openCabinet()),
      undefined,
      { isCancelBtnLink: true },
    );
    question.onClose.subscribe(() => this.openCabinet());
  }

  private checkBiometrics(): void {
    this.securityService.checkFinger().subscribe((accepted) => {
      this.app.TouchIdEnabled = accepted;
      this.openCabinet();
    });
  }

  private openCabinet(): void {
    void this.navigation.navigateRoot('/cabinet');
  }
}
