import { signal } from '@angular/core';
import { addYears } from 'date-fns';
import { DateUtils, formatMoney } from '@/core/utilities';
import { DocumentFormModelBase, DocumentSettings } from '@/documents';
import {
  CheckboxControlModel,
  DateRangeControlModel,
  PeriodPresets,
  RangeSliderControl,
  SwitchControlModel,
} from '@/ui/forms';
import { ActionButtonModel } from '@/ui/kit';
import {
  CardLimitChangeRequest,
  CardLimitDictionaryItem,
  CardLimitInfo,
  CardLimitModel,
} from './card-limit-models';

export interface CardLimitSources {
  readonly kinds: readonly CardLimitModel[];
  readonly limits: readonly CardLimitInfo[];
  readonly periods: readonly CardLimitDictionaryItem[];
  readonly types: readonly CardLimitDictionaryItem[];
  readonly settings: DocumentSettings;
}

/** How far a slider reaches at least where the bank names no maximum: rubles or operations. */
const openEnd = { amount: 1_000_000, count: 100 };

/** A limit with its fields. */
export class LimitRow {
  readonly slider: RangeSliderControl;
  readonly isDefault: SwitchControlModel;
  /** What the limit is set to at the bank. */
  readonly current: number;
  /** The kind's maximum, which is also its default; 0 when the bank names none. */
  readonly maximum: number;

  constructor(
    readonly limit: CardLimitInfo,
    readonly kind: CardLimitModel,
    /** How a request names the limit. */
    readonly ids: { limitType: string; limitPeriod: string },
  ) {
    const { IsOperationsCount: counts, MaxOperationCount, LimitAmount } = limit;
    this.current = counts ? MaxOperationCount : LimitAmount;
    this.maximum = kind.MaxLimit;
    const isDefault = !!this.maximum && this.current === this.maximum;
    this.isDefault = new SwitchControlModel(`SetDefault_${kind.Id}`, isDefault, {
      label: 'Установить по умолчанию',
    });
    this.isDefault.Visible = !!this.maximum;
    const max = this.maximum || Math.max(2 * this.current, openEnd[counts ? 'count' : 'amount']);
    this.slider = new RangeSliderControl(
      `Amount_${kind.Id}`,
      this.current,
      { label: kind.Caption, caption: this.maximum ? formatMoney(max, 0) : '', readonly: isDefault },
      { min: 0, max: Math.max(max, this.current), step: 1, needDelimiter: true },
    );
  }

  /** What the slider says. It stands at whole numbers only, while the bank's own may lie between them. */
  get value(): number {
    const chosen = this.slider.getValue();
    return [this.current, this.maximum].find((exact) => Math.abs(exact - chosen) <= 0.5) ?? chosen;
  }
}

/** The limits of a card. A request carries the one that was touched last. */
export class CardLimitsFormModel extends DocumentFormModelBase<CardLimitChangeRequest> {
  rows: readonly LimitRow[] = [];
  readonly selected = signal<LimitRow | undefined>(undefined);
  readonly range = new DateRangeControlModel('DateRange', null, {
    label: 'Срок действия',
    placeholder: 'Выберите дату',
    minDate: () => new Date(),
    maxDate: () => addYears(new Date(), 1),
    preDefinedRanges: () => {
      const { next_month, next_quarter, next_half_year, next_year } = PeriodPresets.presets();
      return [next_month, next_quarter, next_half_year, next_year];
    },
  });
  readonly agreeRules = new CheckboxControlModel('AgreeRules', false, { required: true, requiredTrue: true });
  /** The bank's markup. */
  agreeText = '';

  constructor(readonly AccId: string) {
    super('request_change_limit_velk', 'qorsaul', () => new CardLimitChangeRequest());
    this.ButtonModels = [new ActionButtonModel('save_and_sign', 'Подписать')];
  }

  /** A limit that the bank's dictionaries don't know can't be named in a request, and isn't shown. */
  fill({ kinds, limits, periods, types, settings }: CardLimitSources): this {
    this.rows = limits.flatMap((limit) => {
      const { LimitTypeCode: type, LimitPeriodCode: period } = limit;
      const kind = kinds.find(({ LimitType, LimitPeriod }) => LimitType === type && LimitPeriod === period);
      const limitType = types.find(({ Code }) => Code === type)?.Id;
      const limitPeriod = periods.find(({ Code }) => Code === period)?.Id;
      return kind && limitType && limitPeriod ? [new LimitRow(limit, kind, { limitType, limitPeriod })] : [];
    });
    this.agreeRules.Visible = settings.AgreeRulesEnabled;
    this.agreeText = settings.AgreeRulesText;
    this.initialize();
    this.rows.forEach((row) => this.follow(row));
    return this;
  }

  /** Takes back all that was entered for the selected limit. */
  discard(): void {
    const row = this.selected();
    row?.slider.setSilently(row.current);
    row?.slider.setReadonly(false);
    row?.isDefault.setSilently(false);
    this.select(undefined);
  }

  protected override getControls() {
    return [
      ...this.rows.flatMap(({ slider, isDefault }) => [isDefault, slider]),
      this.range,
      this.agreeRules,
    ];
  }

  protected override updateModel(request: CardLimitChangeRequest): void {
    const { limit, value, ids } = this.selected()!;
    const { From, To } = this.range.getValue() ?? {};
    request.AccId = this.AccId;
    request.AgreeRules = this.agreeRules.Visible ? this.agreeRules.getValue() : undefined;
    request.CardLimits = [
      {
        ...ids,
        limitReset: 'true',
        ...(limit.IsOperationsCount ? { maxOperationCount: value } : { limitAmount: `${value}` }),
      },
    ];
    request.PeriodLimitFrom = From && `${DateUtils.toIsoDate(From)}T00:00:00`;
    request.PeriodLimitTo = To && `${DateUtils.toIsoDate(To)}T23:59:59`;
  }

  private follow(row: LimitRow): void {
    row.slider.ValueChanges.subscribe(() => this.select(row));
    row.isDefault.ValueChanges.subscribe((isOn) => {
      row.slider.setReadonly(!!isOn, { emitEvent: false });
      this.select(undefined);
      // The row is selected by this unless the limit is what it was.
      const value = isOn ? row.maximum : row.current;
      row.slider.setValue(value, value !== row.current);
    });
  }

  /** The period and the consent were given for one limit, and don't travel with another. */
  private select(row: LimitRow | undefined): void {
    if (row !== this.selected()) {
      this.selected.set(row);
      this.range.resetValue();
      this.agreeRules.resetValue();
    }
  }
}
