import { Component, computed, linkedSignal, signal } from '@angular/core';
import { isSameDay, isToday, startOfDay } from 'date-fns';
import { DateUtils } from '@/core/utilities';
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
  protected readonly opened = signal(false);
  /** A new calendar for each opening: it starts at the chosen period, and stays to be seen while its sheet goes. */
  protected readonly calendars = signal<readonly object[]>([]);
  /** What is chosen but not applied yet. */
  protected readonly draft = linkedSignal(() => this.model()?.CurrentValue ?? new DateRange());
  protected readonly title = computed(() => titleOf(this.model()));

  protected open(): void {
    this.draft.set(this.model()?.CurrentValue ?? new DateRange());
    this.calendars.set([{}]);
    this.opened.set(true);
  }

  protected edit(range: DateRange): void {
    this.draft.set(range);
    const { autoApply, alwaysShow } = this.model()!.Options;
    if (!range.From || !range.To) return;
    if (alwaysShow) this.change(range);
    else if (autoApply) this.apply();
  }

  /** A period with one end is that day. */
  protected apply(): void {
    const { From, To } = this.draft();
    const from = From ?? (To && startOfDay(To));
    if (from) this.change(new DateRange({ from, to: To ?? from }));
    this.close();
  }

  protected cancel(): void {
    if (this.model()?.Options.autoApply) this.apply();
    else this.close();
  }

  private close(): void {
    this.opened.set(false);
    this.model()?.Control.markAsTouched();
  }
}

/** The name of the chosen period, or its days. */
function titleOf(model?: DateRangeControlModel): string {
  const range = model?.CurrentValue;
  if (!range?.From && !range?.To) return '';
  const preset = model!.Presets.find(({ value }) =>
    DateRange.compareDatesRenge(new DateRange({ from: value.start, to: value.end }), range),
  );
  const [from, to] = [range.From, range.To].map((end) => DateUtils.toShortDate(end) || '...');
  if (preset) return model!.Options.showPresetDates ? `${preset.name} · ${from} — ${to}` : preset.name;
  if (range.From && range.To && isSameDay(range.From, range.To)) {
    return isToday(range.From) ? 'Сегодня' : `Только ${from}`;
  }
  return `${from} — ${to}`;
}
