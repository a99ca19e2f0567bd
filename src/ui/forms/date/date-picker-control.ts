import { Component, computed, effect, output, signal } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { ModalLayerComponent } from '@/ui/dialogs';
import { IconComponent } from '@/ui/kit';
import { ControlBaseDirective } from '../controls/control-base';
import { ControlFieldDirective } from '../controls/control-field';
import { FormControlContainerComponent } from '../controls/form-control-container';
import type { DateControlModel } from './date-control-model';
import { DateFieldDirective } from './date-field';
import { DatePickerComponent } from './date-picker';
import type { CalendarView } from './date-picker';

export enum CalendarToggleReason {
  Open = 1,
  CloseByDateSel = 2,
  CloseByCalBtn = 3,
  CloseByEsc = 5,
}

export enum InputFocusBlurReason {
  focus = 1,
  blur = 2,
}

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
  styles: `
    vn-form-control-container {
      display: block;
      container-type: inline-size;
    }
    /* Doubled text leaves room for the year and two buttons, also on a small phone. */
    .field__input {
      font-size: max(16px, min(1rem, (100cqw - 114px) / 5.8));
    }
  `,
})
export class DatePickerControlComponent extends ControlBaseDirective<DateControlModel> {
  /** The day as the field writes it, after each new value; `valid` when there is one. */
  readonly inputFieldChanged = output<{ value: string; valid: boolean }>();
  readonly calendarViewChanged = output<CalendarView>();
  readonly calendarToggle = output<CalendarToggleReason>();
  /** Only of a field that can be typed into. */
  readonly inputFocusBlur = output<{ reason: InputFocusBlurReason; value: string }>();

  protected readonly reasons = InputFocusBlurReason;
  protected readonly withField = computed(() => this.model()?.ControlOptions.showInputField !== false);
  protected readonly isTyped = computed(() => this.model()?.ControlOptions.editableDateField !== false);
  protected readonly opened = signal(false);
  /** A new calendar for each opening: it starts at the chosen day, and stays to be seen while its sheet goes. */
  protected readonly calendars = signal<readonly object[]>([]);

  private readonly written = computed(() => this.model()?.Format.write(this.model()?.CurrentValue) ?? '');

  constructor() {
    super();
    effect(() => this.inputFieldChanged.emit({ value: this.written(), valid: !!this.written() }));
  }

  protected open(): void {
    this.model()?.followCalendar();
    this.calendars.set([{}]);
    this.opened.set(true);
    this.calendarToggle.emit(CalendarToggleReason.Open);
  }

  protected tapField(key?: Event): void {
    if (this.isTyped() || this.locked() || this.model()?.ControlOptions.openSelectorOnInputClick === false) {
      return;
    }
    key?.preventDefault();
    this.open();
  }

  protected tellFocus(reason: InputFocusBlurReason, value: string): void {
    if (this.isTyped()) {
      this.inputFocusBlur.emit({ reason, value });
    }
  }

  protected dismiss(): void {
    // A sheet doesn't tell what closed it, but it closes while that event is still being handled.
    const byEscape = window.event instanceof KeyboardEvent;
    this.close(byEscape ? CalendarToggleReason.CloseByEsc : CalendarToggleReason.CloseByCalBtn);
  }

  protected choose(day: Date): void {
    this.change(day);
    this.close(CalendarToggleReason.CloseByDateSel);
  }

  protected clear(): void {
    this.change(null);
    this.model()?.Focus.next();
  }

  /** Nothing is said against a date that isn't typed to its end. */
  protected type(): void {
    const { CurrentValue, Control } = this.model()!;
    if (!CurrentValue) {
      Control.markAsUntouched();
    }
  }

  private close(reason: CalendarToggleReason): void {
    this.opened.set(false);
    this.model()?.Control.markAsTouched();
    this.calendarToggle.emit(reason);
  }
}
