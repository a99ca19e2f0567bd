import { Component, input, output } from '@angular/core';
import { DateFormatPipe } from '@/ui/kit';
import type { PushMessage } from '@/user';

@Component({
  selector: 'push-item',
  imports: [DateFormatPipe],
  template: `
    <button type="button" class="row" (click)="toActionItem.emit(Push())">
      <span class="row__text">
        <span class="text-strong">
          @if (!Push().read) {
            <span class="unread" role="img" aria-label="Не прочитано"></span>
          }
          {{ Push().title }}
        </span>
        <span class="text-note">{{ Push().sendTime | dateFormat: 'HH:mm dd.MM.yyyy' }}</span>
        <span class="text-lines">{{ Push().message }}</span>
      </span>
    </button>
  `,
  styles: `
    :host {
      display: block;
    }
    .row__text {
      display: grid;
      gap: 2px;
      overflow-wrap: anywhere;
    }
    .unread {
      display: inline-block;
      width: 0.5em;
      height: 0.5em;
      border-radius: 50%;
      background: var(--accent);
      vertical-align: middle;
    }
  `,
})
export class PushItemComponent {
  readonly Push = input.required<PushMessage>();
  readonly toActionItem = output<PushMessage>();
}
