import { inject } from '@angular/core';
import { MainPageSlots } from '@/ui/shell';
import { WebChatService } from './web-chat-service';

/** Registers what the rest of the cabinet needs of this feature. It loads no page. */
export function joinCabinet(): void {
  inject(MainPageSlots).add('floating', () => import('./chat-button').then((m) => m.ChatButton));
  inject(WebChatService).start();
}
