/*
 * Shows the head of a credit or an overdraft, with buttons to its subpages and a menu that passes
 * its requisites on. Both kinds load in the same way; the route's flag changes just the badge and
 * the title used until the credit has come. Content from the load goes to the template, which
 * hands it back to passOn with the chosen action.
 */
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { NavController } from '@ionic/angular/common';
import { routeParameters } from '@/core/navigation';
import { ContentMenuComponent } from '@/ui/dialogs';
import { ActionButtonModel, DetailsActionComponent } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { RequisitesSharing } from '../requisites/requisites-sharing';
import { CreditInfoBadgeComponent, CreditOverdraftInfoBadgeComponent } from './credit-info-badge';
import { CreditPageContent, creditPageData } from './credit-page-data';

/**
 * A credit or, with `data: { overdraft: true }` in its route, an overdraft. The route names it as `:creditId`, and has
 * `CreditSchedulePage` at "schedule" and `CreditAboutPage` at "info" below it.
 */
@Component({
  selector: 'vn-credit-page',
  imports: [
    ContentMenuComponent,
    CreditInfoBadgeComponent,
    CreditOverdraftInfoBadgeComponent,
    DetailsActionComponent,
    LoadedComponent,
    PageComponent,
  ],
  template: `
    @let content = data.value();
    <vn-page [title]="content?.credit?.Title ?? (isOverdraft ? 'Овердрафт' : 'Кредит')">
      @if (content) {
        <vn-content-menu page-menu [model]="menu" (toAction)="passOn(content, $event)" />
      }
      <vn-loaded [data]="data" failedTitle="Не удалось загрузить кредит" emptyTitle="Кредит не найден">
        @if (content) {
          <div class="stack">
            @if (isOverdraft) {
              <credit-overdraft-info-badge [model]="content.credit" />
            } @else {
              <credit-info-badge [model]="content.credit" />
            }
            <details-action [model]="buttons" (toAction)="open($event)" />
          </div>
        }
      </vn-loaded>
    </vn-page>
  `,
})
export class CreditPage {
  /**
   * The badge takes the next payment from the schedule, and sharing takes the company. The page
   * still opens when either of them doesn't come.
   */
  protected readonly data = creditPageData({ schedule: 'optional', company: true });
  protected readonly isOverdraft = !!routeParameters().data['overdraft'];
  protected readonly menu = [
    new ActionButtonModel('share', 'Поделиться'),
    new ActionButtonModel('copy', 'Скопировать реквизиты'),
  ];
  /**
   * These codes are what open() receives, so a new button needs a branch there, or it leads to
   * "info".
   */
  protected readonly buttons = [
    new ActionButtonModel('credit_schedule', 'График платежей'),
    new ActionButtonModel('product_info', 'О кредите'),
  ];

  private readonly route = inject(ActivatedRoute);
  private readonly navigation = inject(NavController);
  private readonly sharing = inject(RequisitesSharing);

  protected open(action: string): void {
    const page = action === 'credit_schedule' ? 'schedule' : 'info';
    // Relative to the current route, so the same code serves credits and overdrafts at their
    // different addresses.
    void this.navigation.navigateForward([page], { relativeTo: this.route });
  }

  protected passOn({ credit, company }: CreditPageContent, action: string): void {
    // The company is missing when its request brought nothing. Loading again gives a later press
    // the chance to have it; this press goes on at once with the content it was given, and so
    // without the company.
    if (!company) {
      this.data.load();
    }
    // Sharing takes the plain credit model, not the view model that the badges use.
    this.sharing.passOn(action === 'share' ? 'share' : 'copy', credit.Model, company);
  }
}
