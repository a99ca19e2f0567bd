import { Component, input, output } from '@angular/core';
import { TextControlComponent, TextControlModel } from '@/ui/forms';
import { IconComponent, RemoveDirective } from '@/ui/kit';

/** A phone of SMS informing, with what can be done with it. Its owner says when the field may be typed into. */
@Component({
  selector: 'vn-sms-phone-row',
  imports: [IconComponent, RemoveDirective, TextControlComponent],
  template: `
    <text-control [model]="model()">
      <span content-inner-input class="buttons">
        @if (editing()) {
          <button type="button" class="field__end" aria-label="Сохранить номер" (click)="save.emit()">
            <vn-icon name="check" />
          </button>
          <button type="button" class="field__end" aria-label="Отменить изменение" (click)="abandon.emit()">
            <vn-icon name="close" />
          </button>
        } @else {
          @if (canEdit()) {
            <button type="button" class="field__end" aria-label="Изменить номер" (click)="edit.emit()">
              <vn-icon name="edit" />
            </button>
          }
          @if (canRemove()) {
            <button type="button" class="field__end" aria-label="Удалить номер" (vnRemove)="remove.emit()">
              <vn-icon name="delete" />
            </button>
          }
        }
      </span>
    </text-control>
  `,
  styles: `
    :host {
      display: block;
    }
    .buttons {
      display: flex;
      margin-inline-start: auto;
    }
    .field__end {
      min-width: 40px;
    }
    /* Where the whole number doesn't fit beside its buttons, they go below it. */
    :host ::ng-deep .field {
      flex-wrap: wrap;
    }
    :host ::ng-deep .field__input {
      flex-basis: min(10.8em, 100%);
      padding-inline-end: 0;
    }
  `,
})
export class SmsPhoneRowComponent {
  /** Made by `createInformPhoneControl`. */
  readonly model = input.required<TextControlModel>();
  /** A stored phone is being changed: a check mark and a cross stand in the place of the pen and the bin. */
  readonly editing = input(false);
  readonly canEdit = input(false);
  readonly canRemove = input(false);

  readonly edit = output<void>();
  readonly remove = output<void>();
  readonly save = output<void>();
  readonly abandon = output<void>();
}
