import { inject } from '@angular/core';
import { UserSettings } from '@/core/settings';
import { MainPageSlots } from '@/ui/shell';
import { PushRegistration } from './push-registration';

/** Registers what the rest of the cabinet needs of this feature. It loads no page. */
export function joinCabinet(): void {
  if (!UserSettings.Instance.Basic.PushEnable) return;
  inject(MainPageSlots).add('header', () => import('./history/history-button').then((m) => m.HistoryButton));
  inject(PushRegistration).start();
}
