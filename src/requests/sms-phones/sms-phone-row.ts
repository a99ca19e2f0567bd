import { Component, input, output } from '@angular/core';
import { TextControlComponent, TextControlModel } from '@/ui/forms';
import { IconComponent } from '@/ui/kit';

/** A phone of SMS informing, with what can be done with it. Its owner says when the field may be typed into. */
@Component({
  selector: 'sms-phone-row',
  imports: [IconComponent, TextControlComponent],
  template: `
    <text-control [model]="model()">
      <ng-container content-inner-input>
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
            <button type="button" class="field__end" aria-label="Удалить номер" (click)="remove.emit()">
              <vn-icon name="delete" />
            </button>
          }
        }
      </ng-container>
    </text-control>
  `,
  styles: `
    :host {
      display: block;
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
