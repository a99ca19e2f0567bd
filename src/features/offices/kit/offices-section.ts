/*
 * Shows the office features on one showcase page, fed by `AtmService`. The tabs, the chips and the
 * map share a single `AtmFilterModel`, so a choice made in the first sample also changes the count
 * below it and the markers of the second. The balloon templates are declared next to the map and
 * handed to it as inputs. The last sample stands apart from the model and prints the results of
 * the company look-ups as JSON.
 */
import { JsonPipe } from '@angular/common';
import { Component, computed, inject, signal } from '@angular/core';
import { forkJoin, map } from 'rxjs';
import { UiButtonComponent } from '@/ui/kit';
import { LoadedComponent } from '@/ui/shell';
import { Sample, SectionPage } from '@/ui/showcase';
import { CompanyData } from '@/user';
import { AtmFilterModel, currencyChoices } from '../data/atm-filter-model';
import { AtmItem } from '../data/atm-item';
import { AtmService } from '../data/atm-service';
import { AtmMapComponent } from '../map/atm-map';
import { AtmBalloonComponent } from '../views/atm-balloon';
import { AtmTypeTabsComponent } from '../views/atm-type-tabs';

/** What the offices can do beyond their page: balloons on the map, two more filters, and the look-ups. */
@Component({
  selector: 'vn-offices-section',
  imports: [
    AtmBalloonComponent,
    AtmMapComponent,
    AtmTypeTabsComponent,
    JsonPipe,
    LoadedComponent,
    Sample,
    SectionPage,
    UiButtonComponent,
  ],
  template: `
    <vn-section title="Отделения и банкоматы">
      <vn-sample title="Режим работы и валюты">
        <vn-atm-type-tabs [model]="model" />
        <div class="chips">
          <button
            type="button"
            class="chip"
            [class.chip_on]="model.IsAllDay()"
            [attr.aria-pressed]="model.IsAllDay()"
            (click)="model.IsAllDay.set(!model.IsAllDay())"
          >
            Круглосуточно
          </button>
          @for (currency of currencies; track currency) {
            @let isChosen = model.Currencies().includes(currency);
            <button
              type="button"
              class="chip"
              [class.chip_on]="isChosen"
              [attr.aria-pressed]="isChosen"
              (click)="model.changeCurrency(currency)"
            >
              {{ currency }}
            </button>
          }
        </div>
        <p>Найдено: {{ model.Found().length }}</p>
      </vn-sample>

      <vn-sample title="Подсказки на самой карте">
        <vn-loaded [data]="points" failedTitle="Не удалось загрузить точки">
          <atm-map
            style="height: 480px"
            changeCoordsOnChangeCollection
            [model]="model"
            [balloonTemplate]="one"
            [clusterBalloonTemplate]="several"
            [currentAbsCode]="absCode()"
          />
          <vn-ui-button type="link" (onClick)="absCode.set('0120')">Выбрать отделение 0120</vn-ui-button>
        </vn-loaded>
        <ng-template #one let-item let-height="height">
          <atm-balloon [item]="item" />
          <p class="text-small">Высота подсказки: {{ height }}</p>
          <vn-ui-button type="link" fire-close-action>Понятно</vn-ui-button>
        </ng-template>
        <ng-template #several let-items>
          @for (item of items; track item.Key) {
            <p>{{ item.Atm.Objname }}</p>
          }
        </ng-template>
      </vn-sample>

      <vn-sample title="Точки рядом с компанией">
        <vn-loaded [data]="lookUps" failedTitle="Не удалось найти точки">
          <p>{{ lookUps.value() | json }}</p>
        </vn-loaded>
      </vn-sample>
    </vn-section>
  `,
})
export class OfficesSection {
  private readonly atmService = inject(AtmService);

  protected readonly currencies = currencyChoices;
  /**
   * Empty at first, which the map takes as no branch to select. The button under the map sets a
   * code, and the map then selects the first found point of that branch.
   */
  protected readonly absCode = signal('');
  /**
   * Called without params, so this is the full list that the service keeps, not a narrowed search.
   */
  protected readonly points = new CompanyData({ load: () => this.atmService.getAtm() });
  /**
   * Until the points are loaded the model works with an empty list. `computed` matters here:
   * `prepareData` creates new items on each run, while the map and the model compare items by
   * identity. The memoized list keeps the same items until `points` changes; a plain function
   * would make a selected or opened item unrecognizable.
   */
  protected readonly model = new AtmFilterModel(
    computed(() => AtmItem.prepareData(this.points.value() ?? [])),
  );
  protected readonly lookUps = new CompanyData({
    // `forkJoin` gives its result once all five look-ups have completed, and one error fails the
    // whole set. `getBankByUserBranch` throws when the company has no known branch, so in that
    // case the other four results aren't shown either. Each look-up is reduced to a name, an
    // address or a count to keep the printed JSON short.
    load: () =>
      forkJoin({
        bank: this.atmService.getBankByUserBranch().pipe(map((bank) => bank.ShortName)),
        office: this.atmService.getBranchByAbsCode('0120').pipe(map((office) => office?.Addr)),
        byTerritory: this.atmService.getAtmsByTerritory().pipe(map(({ atms }) => atms.length)),
        byLawCity: this.atmService.getAtmsByLawCity().pipe(map(({ atms }) => atms.length)),
        byCity: this.atmService.getAtmsByCity({ absCode: '0120' }).pipe(map((atms) => atms.length)),
      }),
  });
}
