import { Component, computed, linkedSignal, output, signal } from '@angular/core';
import { isSameDay, isToday, startOfDay } from 'date-fns';

import { ModalLayerComponent } from '@/ui/dialogs';
import { ControlBaseDirective } from '../controls/control-base';
import { FieldOpenerComponent } from '../controls/field-opener';
import { FormControlContainerComponent } from '../controls/form-control-container';
import { DateRange } from './date-range';
import type { DateRangeControlModel } from './date-range-control-model';
import { DateRangePickerComponent } from './date-range-picker';

/** A period: a field that opens a sheet to choose it, or, for a page about periods, the calendar itself. */
@Component({
  selector: 'date-range-picker-control',
  imports: [
    DateRangePickerComponent,
    FieldOpenerComponent,
    FormControlContainerComponent,
    ModalLayerComponent,
  ],
  templateUrl: './date-range-picker-control.html',
})
export class DateRangePickerControlComponent extends ControlBaseDirective<DateRangeControlModel> {
  /** The sheet was left without "Ок". */
  readonly cancel = output<void>();

  protected readonly opened = signal(false);
  /** A new calendar for each opening: it starts at the chosen period, and stays to be seen while its sheet goes. */
  protected readonly calendars = signal<readonly object[]>([]);
  /** What is chosen but not applied yet. */
  protected readonly draft = linkedSignal(() => draftOf(this.model()));
  protected readonly title = computed(() => titleOf(this.model()));

  /** Empties the calendar and its fields; the form keeps its period. */
  resetRange(): void {
    this.draft.set(new DateRange());
  }

  protected open(): void {
    this.draft.set(draftOf(this.model()));
    this.calendars.set([{}]);
    this.opened.set(true);
  }

  protected edit(range: DateRange): void {
    this.draft.set(range);
    const { autoApply, alwaysShow } = this.model()!.Options;
    if (!range.From || !range.To) {
      return;
    }
    if (alwaysShow) {
      this.change(range);
    } else if (autoApply) {
      this.apply();
    }
  }

  /** A period with one end is that day. */
  protected apply(): void {
    const { From, To } = this.draft();
    const from = From ?? (To && startOfDay(To));
    if (from) {
      this.change(new DateRange({ from, to: To ?? from }));
    }
    this.close();
  }

  protected leave(): void {
    if (this.model()?.Options.autoApply) {
      this.apply();
    } else {
      this.close();
    }
    this.cancel.emit();
  }

  private close(): void {
    this.opened.set(false);
    this.model()?.Control.markAsTouched();
  }
}

/** The form's period, as far as it can be chosen. */
function draftOf(model?: DateRangeControlModel): DateRange {
  const range = model?.CurrentValue;
  if (!range) {
    return new DateRange();
  }
  const within = model.within(range);
  // A period wholly beyond the bounds has no such part.
  return within.From && within.To && within.From > within.To ? range : within;
}

/** The name of the chosen period, or its days. */
function titleOf(model?: DateRangeControlModel): string {
  const range = model?.CurrentValue;
  if (!range?.From && !range?.To) {
    return '';
  }
  const preset = model!.Presets.find(({ value }) =>
    DateRange.compareDatesRenge(new DateRange({ from: value.start, to: value.end }), range),
  );
  const [from, to] = [range.From, range.To].map((end) => model!.Format.write(end) || '...');
  if (preset) {
    return model!.Options.showPresetDates ? `${preset.name} · ${from} — ${to}` : preset.name;
  }
  if (range.From && range.To && isSameDay(range.From, range.To)) {
    return isToday(range.From) ? 'Сегодня' : `Только ${from}`;
  }
  return `${from} — ${to}`;
}
