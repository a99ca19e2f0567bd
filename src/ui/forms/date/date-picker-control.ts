import { Component, signal } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { ModalLayerComponent } from '@/ui/dialogs';
import { IconComponent } from '@/ui/kit';
import { ControlBaseDirective } from '../controls/control-base';
import { ControlFieldDirective } from '../controls/control-field';
import { FormControlContainerComponent } from '../controls/form-control-container';
import type { DateControlModel } from './date-control-model';
import { DateFieldDirective } from './date-field';
import { DatePickerComponent } from './date-picker';

/** A day, typed or chosen on a calendar. */
@Component({
  selector: 'date-picker-control',
  imports: [
    ControlFieldDirective,
    DateFieldDirective,
    DatePickerComponent,
    FormControlContainerComponent,
    IconComponent,
    ModalLayerComponent,
    ReactiveFormsModule,
  ],
  templateUrl: './date-picker-control.html',
})
export class DatePickerControlComponent extends ControlBaseDirective<DateControlModel> {
  protected readonly opened = signal(false);
  /** A new calendar for each opening: it starts at the chosen day, and stays to be seen while its sheet goes. */
  protected readonly calendars = signal<readonly object[]>([]);

  protected open(): void {
    this.calendars.set([{}]);
    this.opened.set(true);
  }

  protected close(): void {
    this.opened.set(false);
    this.model()?.Control.markAsTouched();
  }

  protected choose(day: Date): void {
    this.change(day);
    this.close();
  }

  protected clear(): void {
    this.change(null);
    this.model()?.Focus.next();
  }

  /** Nothing is said against a date that isn't typed to its end. */
  protected type(): void {
    const { CurrentValue, Control } = this.model()!;
    if (!CurrentValue) Control.markAsUntouched();
  }
}
