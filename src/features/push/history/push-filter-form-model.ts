import {
  DateRangeControlModel,
  FilterDateRanges,
  FormManagerBase,
  SelectControlModel,
  SelectItem,
  TextControlModel,
} from '@/ui/forms';
import { PushFilter, PushNoticeReadFilter } from './push-filter';

export class PushFilterFormModel extends FormManagerBase<PushFilter> {
  readonly search = new TextControlModel('Search', '', {
    maxLength: 30,
    showLabel: false,
    placeholder: 'Слово или фраза для поиска',
  });
  readonly period = new DateRangeControlModel('DateRange', null, {
    maxDate: () => new Date(),
    preDefinedRanges: () => FilterDateRanges.ranges,
    hideCustomRange: true,
  });
  readonly type = new SelectControlModel(
    'Type',
    null,
    [
      new SelectItem(PushNoticeReadFilter.All, 'Все уведомления'),
      new SelectItem(PushNoticeReadFilter.Read, 'Прочитанные'),
      new SelectItem(PushNoticeReadFilter.Unread, 'Непрочитанные'),
    ],
    { label: 'Тип уведомления' },
  );

  constructor() {
    super(() => new PushFilter());
    this.initialize();
  }

  override fromModel({ Search, DateRange, Type }: PushFilter): void {
    this.search.setValue(Search);
    this.period.setValue(DateRange);
    this.type.setValue(Type);
  }

  protected override getControls() {
    return [this.search, this.period, this.type];
  }

  protected override updateModel(filter: PushFilter): void {
    filter.Search = this.search.getValue() ?? '';
    filter.DateRange = this.period.getValue() ?? filter.DateRange;
    filter.Type = (this.type.getValue() as PushNoticeReadFilter | null) ?? filter.Type;
  }
}
