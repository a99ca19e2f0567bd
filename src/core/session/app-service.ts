import { Injectable } from '@angular/core';
import { WebStorage } from '@/core/storage';

const touchIdKey = 'application.touch_id_enabled';

/** What the user chose for the app on this phone. */
@Injectable({ providedIn: 'root' })
export class AppService {
  private readonly storage = new WebStorage();

  /** A finger or the face may stand in for typing the PIN. */
  get TouchIdEnabled(): boolean {
    return this.storage.getValue(touchIdKey) === true;
  }
  set TouchIdEnabled(enabled: boolean) {
    this.storage.setValue(touchIdKey, enabled);
  }

  deleteKeyTouchId(): void {
    this.storage.reset(touchIdKey);
  }
}
