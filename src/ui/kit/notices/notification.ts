import { Component, booleanAttribute, computed, input } from '@angular/core';
import { IconComponent } from '../icons/icon';

export type NotificationType = 'mail' | 'app' | 'push';

/** An icon with the number of what is new. */
@Component({
  selector: 'vn-notification',
  imports: [IconComponent],
  template: `
    <span class="notification-count" [class.isLocked_after]="isLocked()">
      @if (type() !== 'app') {
        <vn-icon [name]="type() === 'mail' ? 'mail' : 'bell'" />
      }
    </span>
    @if (count()) {
      <span class="badge">{{ count() }}</span>
    }
  `,
  styles: `
    :host {
      position: relative;
      display: inline-block;
    }
    .notification-count {
      display: flex;
      align-items: center;
      justify-content: center;
      width: 44px;
      height: 44px;
    }
    /* It grows only so far that the icon is still seen. */
    .badge {
      min-width: 20px;
      font-size: min(0.75rem, 14px);
      line-height: 16px;
      position: absolute;
      top: 2px;
      right: 0;
    }
  `,
})
export class NotificationComponent {
  readonly Count = input<number | null>();
  readonly type = input<NotificationType>('mail');
  readonly isLocked = input(false, { transform: booleanAttribute });

  protected readonly count = computed(() => {
    const count = this.Count() || 0;
    return count < 100 ? count : '99+';
  });
}
