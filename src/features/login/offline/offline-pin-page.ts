import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/common';
import { GlobalEventService } from '@/core/events';
import { AppService } from '@/core/session';
import { AvailablePinCodeComponent } from '../pin/pin-entry';
import { OfflineLock } from './offline-lock';

/** The user proves who they are to the phone alone. Wrong PINs count as at every login. */
@Component({
  selector: 'vn-offline-pin-page',
  imports: [AvailablePinCodeComponent],
  template: `<vn-available-pin-code
    [touchIdEnabled]="touchIdEnabled"
    (login)="login()"
    (logout)="logout()"
  />`,
  styleUrl: '../pin/pin-login.css',
})
export class OfflinePinPage {
  protected readonly touchIdEnabled = inject(AppService).TouchIdEnabled;

  private readonly lock = inject(OfflineLock);
  private readonly navigation = inject(NavController);
  private readonly events = inject(GlobalEventService);

  protected login(): void {
    this.lock.isOpen = true;
    void this.navigation.navigateRoot('/offline/pay-control', { replaceUrl: true });
  }

  protected logout(): void {
    this.events.unauthorizationEvent();
  }
}
