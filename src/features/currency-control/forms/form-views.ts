import { Component, input } from '@angular/core';
import { DocumentFormFrameComponent, StoredFilesComponent } from '@/documents';
import { ControlModel, GenericControlComponent, SelectButtonControlComponent } from '@/ui/forms';
import { FormGroupComponent, IconComponent, RemoveDirective, UiButtonComponent } from '@/ui/kit';
import { ApplicationForm } from './application-form';
import { ButtonRowField } from './fields';
import { FormLines } from './form-lines';

/** The fields of a form that aren't hidden, under each other. */
@Component({
  selector: 'vn-fields',
  imports: [GenericControlComponent, SelectButtonControlComponent],
  template: `
    @for (field of fields(); track field) {
      @if (field.Visible) {
        @if (isButtonRow(field)) {
          <select-button-control [model]="field" />
        } @else {
          <generic-control [model]="field" />
        }
      }
    }
  `,
  host: { style: 'display: contents' },
})
export class FieldsComponent {
  readonly fields = input.required<readonly ControlModel[]>();

  protected isButtonRow(field: ControlModel): boolean {
    return field instanceof ButtonRowField;
  }
}

/** A card of fields under a heading. It is gone while none of them is in sight. */
@Component({
  selector: 'vn-field-group',
  imports: [FieldsComponent, FormGroupComponent],
  template: `
    @if (isShown()) {
      <vn-form-group>
        @if (heading()) {
          <h2 form-group-title class="text-head">{{ heading() }}</h2>
        }
        <vn-fields [fields]="fields()" />
        <ng-content />
      </vn-form-group>
    }
  `,
  host: { style: 'display: contents' },
})
export class FieldGroupComponent {
  readonly heading = input('');
  readonly fields = input.required<readonly ControlModel[]>();

  protected isShown(): boolean {
    return this.fields().some(({ Visible }) => Visible);
  }
}

/** A card for each line, numbered and removable from the second on, and the button that adds one. */
@Component({
  selector: 'vn-line-groups',
  imports: [FieldsComponent, FormGroupComponent, IconComponent, RemoveDirective, UiButtonComponent],
  template: `
    @for (line of lines().forms; track line) {
      <vn-form-group>
        <div form-group-title class="head">
          <h2 class="text-head">{{ headingOf($index) }}</h2>
          @if (!$first) {
            <button
              type="button"
              [attr.aria-label]="'Удалить: ' + headingOf($index)"
              (vnRemove)="lines().remove($index)"
            >
              <vn-icon name="close" />
            </button>
          }
        </div>
        <vn-fields [fields]="line.Controls" />
      </vn-form-group>
    }
    <vn-ui-button type="secondary" size="s" icon="plus" withIcon="right" (onClick)="lines().append()">
      {{ addCaption() }}
    </vn-ui-button>
  `,
  styles: `
    :host {
      display: contents;
    }
    .head {
      display: flex;
      flex: 1;
      align-items: center;
      justify-content: space-between;
      min-width: 0;
    }
    button {
      display: grid;
      flex: none;
      place-items: center;
      width: var(--tap);
      height: var(--tap);
      margin-block: calc(-1 * var(--s2));
      color: var(--ink-2);
    }
  `,
})
export class LineGroupsComponent {
  readonly heading = input.required<string>();
  readonly addCaption = input.required<string>();
  readonly lines = input.required<FormLines>();

  protected headingOf(index: number): string {
    return index ? `${this.heading()} ${index + 1}` : this.heading();
  }
}

/** The files that the bank has of the document, and the field for new ones. */
@Component({
  selector: 'vn-attachments-group',
  imports: [FormGroupComponent, GenericControlComponent, StoredFilesComponent],
  template: `
    <vn-form-group>
      <h2 form-group-title class="text-head">{{ heading() }}</h2>
      @if (form().Attachments.length) {
        <div>
          <h3 class="text-small">Приложенные документы</h3>
          <vn-stored-files removable [files]="form().Attachments" (remove)="form().deleteAttach($event)" />
        </div>
      }
      <generic-control [model]="form().files" />
      <ng-content />
    </vn-form-group>
  `,
})
export class AttachmentsGroupComponent {
  readonly heading = input('Вложения');
  readonly form = input.required<ApplicationForm>();
}

/** What the pages of the forms are drawn with. */
export const formViews = [
  AttachmentsGroupComponent,
  DocumentFormFrameComponent,
  FieldGroupComponent,
  FieldsComponent,
  LineGroupsComponent,
];
