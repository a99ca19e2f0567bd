/*
 * Loads the deposit programs, splits them by the filter and leads to the filter or to the form for
 * opening a deposit. The page owns the list model together with its filter, and lends the filter
 * to the filter page through the shared container. On the way back the list is worked out again as
 * the page is entered. When a deposit is chosen, the filter's values go into the container for the
 * form to start from.
 */
import { Component, DestroyRef, computed, inject } from '@angular/core';
import { NavController } from '@ionic/angular/common';
import { map } from 'rxjs';
import { IconComponent, MoneyComponent } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { CompanyData } from '@/user';
import { DepositContainer } from '../deposit-container';
import { daysText } from '../deposit-texts';
import { DepositListItemComponent } from './deposit-list-item';
import type { DepositProgramGroup } from './deposit-program-group';
import { DepositProgramListModel } from './deposit-program-list-model';
import { DepositProgramService } from './deposit-program-service';

/** The deposits on offer, and what each would earn for the filter's amount and term. */
@Component({
  selector: 'vn-deposit-list-page',
  imports: [DepositListItemComponent, IconComponent, LoadedComponent, MoneyComponent, PageComponent],
  template: `
    <vn-page title="Список депозитов">
      @if (!isEmpty()) {
        <button page-menu type="button" class="icon-button" aria-label="Фильтр" (click)="openFilter()">
          <vn-icon name="filter" />
        </button>
      }
      <vn-loaded
        failedTitle="Не удалось загрузить депозиты"
        emptyTitle="Не найдено депозитов, подходящих под условия выбора"
        emptyIcon="deposit"
        [data]="data"
        [isEmpty]="isEmpty()"
      >
        <div class="stack">
          <p class="text-small">
            <vn-money [amount]="Model.values().Amount" [currency]="Model.values().Currency" /> на {{ term() }}
          </p>
          @for (group of Model.ItemsActive(); track group.Programs[0].Id) {
            <deposit-list-item [model]="group" (choose)="selectItem(group)" />
          }
          @if (Model.ItemsNotActive().length) {
            <h2 class="text-strong">Депозиты, не подходящие под условия выбора</h2>
          }
          @for (group of Model.ItemsNotActive(); track group.Programs[0].Id) {
            <deposit-list-item [model]="group" />
          }
        </div>
      </vn-loaded>
    </vn-page>
  `,
})
export class DepositListPage {
  private readonly programService = inject(DepositProgramService);
  private readonly container = inject(DepositContainer);
  private readonly navigation = inject(NavController);

  protected readonly Model = new DepositProgramListModel();
  /**
   * The programs go straight into the model as they arrive, and again after each notice of a
   * program change, so the template reads the groups from the model and uses this only for the
   * state of loading.
   */
  protected readonly data = new CompanyData({
    load: () =>
      this.programService.getDepositProgram().pipe(map((programs) => this.Model.initialize(programs))),
    reloadOn: this.programService.onProgramChange(),
  });
  /**
   * True until data has arrived, which also hides the filter button. Programs that don't suit the
   * filter still count, so a filter that is too strict leaves the list and the button in place and
   * the user can loosen it.
   */
  protected readonly isEmpty = computed(
    () => !this.data.value() || !(this.Model.ItemsActive().length + this.Model.ItemsNotActive().length),
  );
  protected readonly term = computed(() => daysText(this.Model.values().Term));

  constructor() {
    // The container outlives this page. Without this the filter page could go on editing the
    // filter of a list that is gone.
    inject(DestroyRef).onDestroy(() => this.container.filterModel.set(undefined));
  }

  /** The last key on the filter's page may have come a moment ago. */
  ionViewWillEnter(): void {
    // Ionic keeps this page alive under the filter page, so coming back doesn't run the
    // constructor or load the data again; this call is what brings the list up to date.
    this.Model.filter();
  }

  protected openFilter(): void {
    // The filter itself is handed over, not a copy, and before the navigation, so the filter page
    // finds it when it is created.
    this.container.filterModel.set(this.Model.Filter);
    void this.navigation.navigateForward('/cabinet/deposit/list/filter');
  }

  protected selectItem({ ActiveItem }: DepositProgramGroup): void {
    // Stored before the navigation, so that the amount and term chosen here are at hand when the
    // form opens.
    this.container.setFormValue(this.Model.values());
    void this.navigation.navigateForward(`/cabinet/deposit/create/${ActiveItem.Id}`);
  }
}
