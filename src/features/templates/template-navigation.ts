import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/common';
import { RoutingStateService } from '@/core/navigation';

export const templateList = '/cabinet/template/list';
export const autopayList = '/cabinet/template/autopay/list';
export const createPages = '/cabinet/template/create';

/** The way from a finished page to one of the lists. */
@Injectable({ providedIn: 'root' })
export class TemplateNavigation {
  private readonly routingState = inject(RoutingStateService);
  private readonly navigation = inject(NavController);

  /** Back from the list then leads to where the user was before it, never into a finished form. */
  returnTo(list: string): void {
    const history = this.routingState.getHistory();
    const place = history.lastIndexOf(list);
    this.routingState.clearLastHistory(place < 0 ? 1 : history.length - place);
    void this.navigation.navigateBack(list, { replaceUrl: true });
  }
}
