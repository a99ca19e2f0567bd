import { Component, input, output } from '@angular/core';
import { ActionButtonModel } from '../buttons/action-button-model';
import { actionIcons } from '../icons/action-icons';
import { IconComponent } from '../icons/icon';
import { ClickAnimationDirective } from '../interaction/click-animation';

/** What can be done with the document or product above: a row for each action. */
@Component({
  selector: 'details-action',
  imports: [ClickAnimationDirective, IconComponent],
  template: `
    @if (model()?.length) {
      <ul class="details-action card">
        @for (button of model(); track button.Action) {
          <li>
            <button
              type="button"
              class="row details-action__item details-action__item_{{ button.Action }}"
              (clickAnimation)="toAction.emit(button.Action)"
            >
              @if (icons[button.Action]; as icon) {
                <vn-icon [name]="icon" />
              }
              <span class="row__text">{{ button.Title }}</span>
              @if ((button.Counter ?? 0) > 0) {
                <span class="details-action__item-badge badge">{{ button.Counter }}</span>
              }
              <vn-icon class="arrow" name="right" />
            </button>
          </li>
        }
      </ul>
    }
  `,
  styles: `
    ul {
      overflow: hidden;
    }
    li + li {
      border-top: 1px solid var(--line);
    }
    .row {
      min-height: 56px;
    }
    .row > vn-icon:first-child {
      color: var(--accent-ink);
    }
    .details-action__item_delete,
    .row.details-action__item_delete > vn-icon:first-child {
      color: var(--error-ink);
    }
    .details-action__item_stays {
      min-height: 50px;
      background: var(--error-ink);
    }
    .details-action__item_stays,
    .details-action__item_stays vn-icon.arrow,
    .details-action__item_stays > vn-icon:first-child {
      color: var(--on-dark);
    }
  `,
})
export class DetailsActionComponent {
  readonly model = input<readonly ActionButtonModel[] | null>();

  /** The action code of the tapped row. */
  readonly toAction = output<string>();

  protected readonly icons = actionIcons;
}
