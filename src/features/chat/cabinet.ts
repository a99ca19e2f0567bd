import { Injector, inject } from '@angular/core';
import { Phone } from '@/platform';
import { MainPageSlots } from '@/ui/shell';

/** A browser has no chat. */
export function joinCabinet(): void {
  if (inject(Phone).system !== 'web') {
    const injector = inject(Injector);
    inject(MainPageSlots).add('actions', () => import('./chat-button').then((m) => m.ChatButton));
    void import('./web-chat-service').then((m) => injector.get(m.WebChatService).start());
  }
}
