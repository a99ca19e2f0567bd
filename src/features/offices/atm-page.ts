import { Component, DestroyRef, computed, inject, signal } from '@angular/core';
import { RouterLink } from '@angular/router';
import { PositionError } from '@/platform';
import { ModalService } from '@/ui/dialogs';
import { AlertComponent, EmptyListComponent, IconComponent } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { CompanyData } from '@/user';
import { AtmContainerService } from './atm-container-service';
import { AtmItem } from './data/atm-item';
import { AtmService } from './data/atm-service';
import { AtmMapComponent } from './map/atm-map';
import { UserLocator, getDefaultPlace } from './map/user-locator';
import { AtmListComponent } from './views/atm-list';
import { AtmPointsModal } from './views/atm-points-modal';
import { AtmTypeTabsComponent } from './views/atm-type-tabs';

/** How near the map shows a user who has asked where they are. */
const ownPlaceZoom = 13;

/** "Отделения и банкоматы": on a map or in a list. */
@Component({
  selector: 'vn-atm-page',
  imports: [
    AlertComponent,
    AtmListComponent,
    AtmMapComponent,
    AtmTypeTabsComponent,
    EmptyListComponent,
    IconComponent,
    LoadedComponent,
    PageComponent,
    RouterLink,
  ],
  templateUrl: './atm-page.html',
  styleUrl: './atm-page.css',
})
export class AtmPage {
  private readonly atmService = inject(AtmService);
  private readonly container = inject(AtmContainerService);
  private readonly locator = inject(UserLocator);
  private readonly modalService = inject(ModalService);
  private lastAsked?: { city?: string };

  protected readonly points = new CompanyData({ load: () => this.atmService.getAtm() });
  protected readonly model = this.container.beginVisit(
    computed(() => AtmItem.prepareData(this.points.value() ?? [])),
  );
  protected readonly isMap = computed(() => this.model.AtmView() === 'map');
  /** Why the points aren't ordered by their distance from the user. In a chosen city only who asks is told. */
  protected readonly positionNotice = computed(() => {
    const { text, city, isAsked } = this.failure() ?? {};
    const matters = isAsked ? city === this.model.City() : !this.model.City();
    return matters ? text : undefined;
  });
  private readonly failure = signal<{ text: string; city?: string; isAsked: boolean } | undefined>(undefined);

  constructor() {
    inject(DestroyRef).onDestroy(() => this.container.endVisit(this.model));
    this.model.setCoords(getDefaultPlace());
    void this.locate();
  }

  protected switchView(): void {
    this.model.AtmView.set(this.isMap() ? 'list' : 'map');
  }

  protected showPoints(items: readonly AtmItem[]): void {
    void this.modalService.open(AtmPointsModal, { items });
  }

  protected showOwnPlace(): void {
    void this.locate(ownPlaceZoom);
  }

  private async locate(Zoom?: number): Promise<void> {
    const asked = (this.lastAsked = { city: this.model.City() });
    try {
      const place = await this.locator.locate();
      this.failure.set(undefined);
      // Another request, or a city that was chosen meanwhile, is the later word.
      if (asked === this.lastAsked && asked.city === this.model.City()) {
        this.model.setCoords({ ...place, Zoom });
      }
    } catch (error) {
      if (asked !== this.lastAsked) {
        return;
      }
      const isDenied = error instanceof PositionError && error.reason === 'denied';
      const reason = isDenied ? 'Нет доступа к местоположению.' : 'Не удалось определить местоположение.';
      const text = asked.city ? reason : `${reason} Город можно выбрать в фильтре.`;
      this.failure.set({ text, city: asked.city, isAsked: Zoom !== undefined });
    }
  }
}
