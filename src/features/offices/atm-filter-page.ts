import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter, map } from 'rxjs';
import { RoutingStateService } from '@/core/navigation';
import {
  AutocompleteControlModel,
  CheckboxControlComponent,
  CheckboxControlModel,
  SearchControlComponent,
  SearchControlModel,
  SelectItem,
  StringAutocompleteInputControlComponent,
} from '@/ui/forms';
import { UiButtonComponent } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { CompanyData } from '@/user';
import { AtmContainerService } from './atm-container-service';
import { AtmCity, sortCities } from './data/atm-city';
import { AtmService } from './data/atm-service';

/** Narrows the points by city, words and services. Every choice holds at once, however the page is left. */
@Component({
  selector: 'vn-atm-filter-page',
  imports: [
    CheckboxControlComponent,
    LoadedComponent,
    PageComponent,
    SearchControlComponent,
    StringAutocompleteInputControlComponent,
    UiButtonComponent,
  ],
  template: `
    <vn-page title="Фильтр">
      <div class="stack">
        <div class="card card_pad stack">
          <vn-loaded [data]="city" failedTitle="Не удалось загрузить города">
            @if (city.value(); as city) {
              <string-autocomplete-input-control [model]="city" />
            }
          </vn-loaded>
          <search-control [model]="search.Search" />
        </div>
        @if (services.length) {
          <div class="card card_pad" role="group" aria-label="Услуги">
            @for (service of services; track service) {
              <checkbox-control [model]="service" />
            }
          </div>
        }
      </div>
      <div page-footer class="side-by-side">
        <vn-ui-button (onClick)="apply()">Применить</vn-ui-button>
        <vn-ui-button type="link" (onClick)="resetFilterAndBack()">Отмена</vn-ui-button>
      </div>
    </vn-page>
  `,
})
export class AtmFilterPage {
  private readonly atmService = inject(AtmService);
  private readonly routingState = inject(RoutingStateService);
  /** The route lets nobody in without it. */
  private readonly model = inject(AtmContainerService).model!;

  protected readonly search = new SearchControlModel('Введите адрес или название');
  protected readonly services = this.model.Filters().map((service) => this.createServiceBox(service));
  protected readonly city = new CompanyData({
    isForm: true,
    load: () => this.atmService.getMapCities().pipe(map((cities) => this.createCityField(cities))),
  });

  constructor() {
    this.search.fromModel(this.model.SearchKey());
    this.search.OnChangeSearch.pipe(takeUntilDestroyed()).subscribe((text) =>
      this.model.SearchKey.set(text ?? ''),
    );
  }

  protected apply(): void {
    void this.routingState.returnTo('/cabinet/offices/map');
  }

  protected resetFilterAndBack(): void {
    this.model.resetFilter();
    this.apply();
  }

  private createServiceBox(service: string): CheckboxControlModel {
    const box = new CheckboxControlModel('Enabled', this.model.FilterList().includes(service), {
      label: service,
      required: false,
    });
    box.ValueChanges.subscribe((isTicked) => this.model.setService(service, isTicked));
    return box;
  }

  private createCityField(cities: readonly AtmCity[]): AutocompleteControlModel {
    const items = sortCities(cities).map(({ Name }) => new SelectItem(Name, Name));
    const field = new AutocompleteControlModel('SelectCity', this.model.City(), items, {
      label: 'Город',
      placeholder: 'Выберите город',
      required: false,
      showTextInsteadRawValue: true,
      allowInput: false,
    });
    field.ValueChanges.pipe(filter(Boolean)).subscribe((name) => this.model.selectCity(name));
    return field;
  }
}
