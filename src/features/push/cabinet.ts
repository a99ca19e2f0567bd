import { inject } from '@angular/core';
import { UserSettings } from '@/core/settings';
import { MainPageSlots } from '@/ui/shell';
import { PushRegistration } from './push-registration';

export function joinCabinet(): void {
  if (!UserSettings.Instance.Basic.PushEnable) {
    return;
  }
  inject(MainPageSlots).add('header', () => import('./history/history-button').then((m) => m.HistoryButton));
  inject(PushRegistration).start();
}
