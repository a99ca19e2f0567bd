import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/common';
import { requestService } from '@/core/http';
import { UserSettings } from '@/core/settings';
import { PinCodeLoginComponent } from './pin-login';

/** The first page of a user who has set a PIN on this phone. */
@Component({
  selector: 'vn-pin-code-page',
  imports: [PinCodeLoginComponent],
  template: `<pin-code-login (login)="openCabinet()" />`,
})
export class PinCodePage {
  private readonly requestService = inject(requestService);
  private readonly navigation = inject(NavController);

  /** The bank is told of the new session; the user doesn't wait for its answer. */
  protected openCabinet(): void {
    this.requestService.getLocked(UserSettings.Instance.EndPoints.GetPinAuth);
    void this.navigation.navigateRoot('/cabinet');
  }
}
