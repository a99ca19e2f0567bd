import { inject } from '@angular/core';
import { MainPageSlots } from '@/ui/shell';
import { WebChatService } from './web-chat-service';

export function joinCabinet(): void {
  inject(MainPageSlots).add('actions', () => import('./chat-button').then((m) => m.ChatButton));
  inject(WebChatService).start();
}
