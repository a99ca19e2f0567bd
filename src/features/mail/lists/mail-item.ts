import { Component, input } from '@angular/core';
import { IconComponent } from '@/ui/kit';
import type { MailMessage } from '../models/mail-message';

/** A letter in a list. */
@Component({
  selector: 'mail-item',
  imports: [IconComponent],
  template: `
    <span class="head">
      @if (letter().ShowUnreadMark) {
        <span class="unread" role="img" aria-label="Не прочитано"></span>
      }
      <span class="caption" [class.text-strong]="letter().ShowUnreadMark">{{ letter().Caption }}</span>
      @if (letter().FilledAttachments.length) {
        <vn-icon name="attach" /><span class="only-spoken">С вложениями</span>
      }
    </span>
    <span class="text-note">{{ letter().CreateDate }}</span>
    <span class="text-small text-lines">{{ letter().DescriptionWithoutTags }}</span>
    @if (letter().BankSectionName; as section) {
      <span class="text-note">{{ section }}</span>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--s1);
      padding: var(--s3) var(--s4);
      overflow-wrap: anywhere;
    }
    .head {
      display: flex;
      align-items: center;
      gap: var(--s2);
    }
    .caption {
      flex: 1;
    }
    .unread {
      flex: none;
      width: 10px;
      height: 10px;
      border-radius: 50%;
      background: var(--accent);
    }
    vn-icon {
      color: var(--ink-3);
    }
  `,
})
export class MailItemComponent {
  readonly letter = input.required<MailMessage>();
}
