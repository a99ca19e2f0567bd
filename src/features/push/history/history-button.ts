import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/common';
import { IconComponent } from '@/ui/kit';

/** Leads from the main page's head to the notices. */
@Component({
  selector: 'vn-push-history-button',
  imports: [IconComponent],
  template: `<button type="button" class="icon-button" aria-label="История уведомлений" (click)="open()">
    <vn-icon name="bell" />
  </button>`,
  styles: `
    button {
      color: var(--on-dark);
    }
  `,
})
export class HistoryButton {
  private readonly navigation = inject(NavController);

  protected open(): void {
    void this.navigation.navigateForward('/cabinet/push/list/inbox');
  }
}
