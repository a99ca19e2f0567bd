import { Component, inject, input } from '@angular/core';
import { ContragentCheckRatingIconComponent } from '@/payments/rating';
import { ContextMenuModalComponent, ModalService } from '@/ui/dialogs';
import { ContragentNameFormatDirective, IconComponent } from '@/ui/kit';
import { ContragentActionService, getMenu } from '../contragent-action-service';
import { ContragentModel } from '../contragent-model';

/** A row of the directory, with its rating and its menu. */
@Component({
  selector: 'contragent-list-item',
  imports: [ContragentCheckRatingIconComponent, ContragentNameFormatDirective, IconComponent],
  template: `
    <button type="button" class="row" (click)="run('view')">
      <contragent-check-rating-icon [inn]="contragent().Inn" />
      <span class="row__text">
        <span
          class="text-lines text-lines_name text-strong"
          [contragentNameFormat]="contragent().Fullname"
        ></span>
        <span class="text-small">{{ contragent().Inn }}</span>
      </span>
    </button>
    <button type="button" class="menu" aria-label="Действия" aria-haspopup="dialog" (click)="openMenu()">
      <vn-icon name="more" />
    </button>
  `,
  styles: `
    :host {
      display: flex;
    }
    .row {
      min-width: 0;
      padding-inline-end: 0;
    }
    .menu {
      display: grid;
      flex: none;
      place-items: center;
      width: 52px;
      color: var(--ink-2);
    }
  `,
})
export class ContragentListItemComponent {
  readonly contragent = input.required<ContragentModel>();

  private readonly actionService = inject(ContragentActionService);
  private readonly modalService = inject(ModalService);

  protected run(action: string, contragent = this.contragent()): void {
    this.actionService.handleContragentAction(action, contragent);
  }

  protected async openMenu(): Promise<void> {
    // The list may give this row another counterparty while the menu is open.
    const contragent = this.contragent();
    const action = await this.modalService.open(ContextMenuModalComponent, { actions: getMenu(contragent) });
    if (action) {
      this.run(action, contragent);
    }
  }
}
