import { Component, OnInit, computed, input, output } from '@angular/core';
import type { FormGroup } from '@angular/forms';
import { IconComponent } from '@/ui/kit';
import type { TextControlModel } from '../models/text-control-model';
import { TextControlComponent } from './text-control';

/** A short text, such as a name, changed in the place where it stands. The page saves it and takes the field away. */
@Component({
  selector: 'text-edit-control',
  imports: [IconComponent, TextControlComponent],
  template: `
    <text-control [model]="model()" [options]="{ showLabel: false, showMessage: false }" />
    <button type="button" class="save" aria-label="Сохранить" [disabled]="!canSave()" (click)="save.emit()">
      <vn-icon name="check" />
    </button>
    <button type="button" aria-label="Отменить" (click)="revert()"><vn-icon name="close" /></button>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
    }
    text-control {
      flex: 1;
      min-width: 0;
    }
    button {
      display: grid;
      place-items: center;
      width: 44px;
      height: var(--tap);
      color: var(--ink-2);
    }
    .save {
      margin-left: var(--s1);
      color: var(--accent-ink);
    }
    .save:disabled {
      opacity: 0.5;
    }
  `,
})
export class TextEditControlComponent implements OnInit {
  readonly model = input.required<TextControlModel>();
  /** The form that has to be valid before the text can be saved. */
  readonly form = input.required<FormGroup>();

  readonly save = output<void>();
  /** Emitted while the field still holds what was typed; then the old text comes back. */
  readonly cancel = output<void>();

  protected readonly canSave = computed(() => {
    // The form tells of no change by itself, but its field does.
    this.model().Control.state();
    return this.form().valid;
  });

  private before: string | null = null;

  ngOnInit(): void {
    this.before = this.model().getValue();
  }

  protected revert(): void {
    this.cancel.emit();
    this.model().setValue(this.before);
  }
}
