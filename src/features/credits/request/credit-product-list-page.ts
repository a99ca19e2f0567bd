/*
 * Offers the bank's credit programs as cards and opens the application for the chosen one. The
 * service supplies the list, each card shows the program's conditions with its purposes, and the
 * button placed inside the card passes the program's id to select.
 */
import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/common';
import { UiButtonComponent } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { CompanyData } from '@/user';
import { CreditProgramService } from './credit-program-service';
import { CreditProgramTermsComponent } from './credit-program-terms';

/** The credits on offer. */
@Component({
  selector: 'vn-credit-product-list-page',
  imports: [CreditProgramTermsComponent, LoadedComponent, PageComponent, UiButtonComponent],
  template: `
    <vn-page title="Получить кредит">
      <vn-loaded
        [data]="programs"
        failedTitle="Не удалось загрузить кредитные программы"
        emptyTitle="Сейчас банк не предлагает кредитов"
      >
        <div class="stack">
          @for (program of programs.value(); track program.Id) {
            <vn-credit-program-terms withPurposes [program]="program">
              <vn-ui-button type="secondary" (onClick)="select(program.Id)">Открыть</vn-ui-button>
            </vn-credit-program-terms>
          }
        </div>
      </vn-loaded>
    </vn-page>
  `,
})
export class CreditProductListPage {
  private readonly programService = inject(CreditProgramService);
  private readonly navigation = inject(NavController);

  /**
   * The service is called inside load, so a repeated load asks it again.
   */
  protected readonly programs = new CompanyData({ load: () => this.programService.getCreditProducts() });

  /**
   * The id becomes the last segment of the route, so "42" opens /cabinet/credit/create/42.
   */
  protected select(id: string): void {
    void this.navigation.navigateForward(['/cabinet/credit/create', id]);
  }
}
