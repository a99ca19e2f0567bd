import { Component, OnInit, computed, input } from '@angular/core';
import { ModalComponentBase } from '@/ui/dialogs';
import { DateRangePickerControlComponent, SearchControlComponent, SelectControlComponent } from '@/ui/forms';
import { UiButtonComponent } from '@/ui/kit';
import { PushFilter } from './push-filter';
import { PushFilterFormModel } from './push-filter-form-model';

/** Edits a copy of the filter; only "Применить" hands it back. */
@Component({
  selector: 'vn-push-filter-modal',
  imports: [
    DateRangePickerControlComponent,
    SearchControlComponent,
    SelectControlComponent,
    UiButtonComponent,
  ],
  template: `
    <header class="modal__header"><h2 class="modal__title">Фильтр</h2></header>
    <div class="modal__content stack">
      <date-range-picker-control [model]="form.period" />
      <search-control [model]="form.search" />
      <select-control [model]="form.type" />
      @if (!edited().isDefault) {
        <vn-ui-button type="link" (onClick)="reset()">Сбросить фильтр</vn-ui-button>
      }
    </div>
    <footer class="modal__footer side-by-side">
      <vn-ui-button (onClick)="submit.next(edited())">Применить</vn-ui-button>
      <vn-ui-button type="link" (onClick)="cancel.next()">Отмена</vn-ui-button>
    </footer>
  `,
  host: { class: 'modal__page' },
})
export class PushFilterModalComponent extends ModalComponentBase<PushFilter> implements OnInit {
  readonly filter = input<PushFilter>();

  protected readonly form = new PushFilterFormModel();
  protected readonly edited = computed(() => this.form.toModel()!);

  ngOnInit(): void {
    this.form.fromModel(this.filter() ?? new PushFilter());
  }

  protected reset(): void {
    this.form.fromModel(new PushFilter());
  }
}
