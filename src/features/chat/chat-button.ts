import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/common';
import { IconComponent } from '@/ui/kit';
import { WebChatService } from './web-chat-service';

/** The way from the main page into the chat, once that has started. It glows while there is something to read. */
@Component({
  selector: 'vn-chat-button',
  imports: [IconComponent],
  template: `
    @if (webChat.chatWasInited()) {
      <button
        type="button"
        class="ui-btn ui-btn-secondary"
        [class.pulse]="webChat.newMessages() > 0"
        (click)="open()"
      >
        <vn-icon name="chat" />
        <span class="only-spoken">Чат с банком</span>
        @if (webChat.newMessages() > 0) {
          <span class="badge">{{ webChat.newMessages() }}</span>
        }
      </button>
    }
  `,
  styles: `
    button.ui-btn {
      flex: none;
      width: 50px;
      height: auto;
      padding: 0;
    }
    .badge {
      position: absolute;
      top: -6px;
      right: -6px;
    }
    .pulse {
      animation: glow 3s infinite;
    }
    @keyframes glow {
      50% {
        box-shadow: 0 0 12px 6px var(--accent);
      }
    }
  `,
  // The button itself stands among those of the page.
  host: { style: 'display: contents' },
})
export class ChatButton {
  protected readonly webChat = inject(WebChatService);
  private readonly navigation = inject(NavController);

  protected open(): void {
    void this.navigation.navigateForward('/cabinet/webchat');
  }
}
