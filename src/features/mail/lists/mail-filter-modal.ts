import { Component, OnInit, input } from '@angular/core';
import { ModalPageBase } from '@/ui/dialogs';
import {
  DateRangeControlModel,
  DateRangePickerControlComponent,
  FilterDateRanges,
  SearchControlComponent,
  SearchControlModel,
} from '@/ui/forms';
import { UiButtonComponent } from '@/ui/kit';
import { MailFilter, getDefaultFilter, isDefaultFilter } from './mail-filter';

/** Asks for a period and a phrase. Nothing changes until "Применить". */
@Component({
  selector: 'vn-mail-filter-modal',
  imports: [DateRangePickerControlComponent, SearchControlComponent, UiButtonComponent],
  template: `
    <header class="modal__header"><h2 class="modal__title">Фильтр</h2></header>
    <div class="modal__content stack">
      <date-range-picker-control [model]="period" />
      <search-control [model]="search.Search" />
      @if (!isDefault()) {
        <vn-ui-button type="link" (onClick)="reset()">Сбросить фильтр</vn-ui-button>
      }
    </div>
    <footer class="modal__footer side-by-side">
      <vn-ui-button (onClick)="dismiss(toFilter())">Применить</vn-ui-button>
      <vn-ui-button type="link" (onClick)="dismiss()">Отмена</vn-ui-button>
    </footer>
  `,
  host: { class: 'modal__page' },
})
export class MailFilterModalComponent extends ModalPageBase<MailFilter> implements OnInit {
  readonly filter = input.required<MailFilter>();

  protected readonly search = new SearchControlModel('Слово или фраза для поиска');
  protected readonly period = new DateRangeControlModel('DateRange', null, {
    label: 'Период',
    required: false,
    maxDate: () => new Date(),
    showRanges: true,
    preDefinedRanges: () => FilterDateRanges.ranges,
    hideCustomRange: true,
  });

  ngOnInit(): void {
    this.show(this.filter());
  }

  protected isDefault(): boolean {
    return isDefaultFilter(this.toFilter());
  }

  protected reset(): void {
    this.show(getDefaultFilter());
  }

  protected toFilter(): MailFilter {
    return { DateRange: this.period.getValue(), Search: this.search.getValue() };
  }

  private show({ DateRange, Search }: MailFilter): void {
    this.period.setValue(DateRange);
    this.search.fromModel(Search);
  }
}
