import { Component, signal } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { ModalLayerForKeyboardComponent } from '@/ui/dialogs';
import type { TextAreaControlModel } from '../models/text-area-control-model';
import { ControlBaseDirective } from './control-base';
import { ControlFieldDirective } from './control-field';
import { FocusOnOpenDirective } from './focus-on-open';
import { FormControlContainerComponent } from './form-control-container';
import { whileSeen } from './while-seen';

/** A long text, such as a letter: the form shows its beginning, and it is written on a sheet of its own. */
@Component({
  selector: 'textarea-long-form-control',
  imports: [
    ControlFieldDirective,
    FocusOnOpenDirective,
    FormControlContainerComponent,
    ModalLayerForKeyboardComponent,
    ReactiveFormsModule,
  ],
  templateUrl: './textarea-long-form-control.html',
  styleUrl: './textarea-long-form-control.css',
})
export class TextareaLongFormControlComponent extends ControlBaseDirective<TextAreaControlModel> {
  protected readonly opened = signal(false);
  protected readonly seen = whileSeen(this.opened);
  private before: string | null = null;

  protected open(): void {
    this.before = this.model()?.CurrentValue ?? null;
    this.opened.set(true);
  }

  /** Puts back the text that was there when the sheet opened. */
  protected cancel(): void {
    this.model()?.setValue(this.before);
    this.opened.set(false);
  }
}
