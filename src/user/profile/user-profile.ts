import { Component, computed, input } from '@angular/core';
import { IconComponent } from '@/ui/kit';
import type { IconName } from '@/ui/kit';
import type { ClientUserModel } from '../company/client-user-model';

export interface UserProfileItem {
  readonly Title: string;
  readonly Value?: string;
  readonly Type: string;
  readonly Icon: IconName;
  /** What a tap does. */
  readonly ActionDelegate?: () => void;
}

const standardItems: readonly UserProfileItem[] = [
  { Title: 'Контактная информация', Type: 'phone', Icon: 'phone' },
  { Title: 'Настройка уведомлений', Type: 'notification', Icon: 'bell' },
];

/** The user's photo and what can be set about them. */
@Component({
  selector: 'vn-user-profile',
  imports: [IconComponent],
  template: `
    <div class="photo"><vn-icon name="user" /></div>
    <ul class="card">
      @for (item of UserProfileItems(); track item.Type) {
        <li>
          <button type="button" class="row" (click)="item.ActionDelegate?.()">
            <span [class]="'mark iconType_' + item.Type"><vn-icon [name]="item.Icon" /></span>
            <span class="row__text">{{ item.Title }}</span>
            <vn-icon class="arrow" name="right" />
          </button>
        </li>
      }
    </ul>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--s4);
    }
    .photo {
      justify-self: center;
      display: grid;
      padding: var(--s5);
      border-radius: 50%;
      background: var(--line);
      color: var(--ink-2);
    }
    li + li {
      border-top: 1px solid var(--line);
    }
  `,
})
export class UserProfileComponent {
  readonly CurrentUser = input<ClientUserModel>();
  /** Rows of the page's own in place of the standard two. */
  readonly items = input(standardItems);

  protected readonly UserProfileItems = computed(() => (this.CurrentUser() ? this.items() : []));
}
