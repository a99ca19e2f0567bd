import { Component, input, output } from '@angular/core';
import { ClickAnimationDirective, IconComponent } from '@/ui/kit';
import { TransferKind, transferKindIcons } from './transfer-kinds-menu';

/** Kinds of payment to choose from: a row for each. */
@Component({
  selector: 'vn-transfer-kinds',
  imports: [ClickAnimationDirective, IconComponent],
  template: `
    <ul>
      @for (kind of kinds(); track kind.title) {
        <li>
          <button type="button" class="row" (clickAnimation)="choose.emit(kind)">
            <span class="mark"><vn-icon [name]="kind.icon ?? icons[kind.cssClass]" /></span>
            <span class="row__text">{{ kind.title }}</span>
            <vn-icon class="arrow" name="right" />
          </button>
        </li>
      }
    </ul>
  `,
  styles: `
    :host {
      display: block;
      overflow: hidden;
    }
    li + li {
      border-top: 1px solid var(--line);
    }
  `,
})
export class TransferKindsComponent {
  readonly kinds = input.required<readonly TransferKind[]>();
  readonly choose = output<TransferKind>();

  protected readonly icons = transferKindIcons;
}
