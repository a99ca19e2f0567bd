/*
 * Shows the terms of one credit and copies them as text. The loaded content feeds both the table
 * and the menu, and the menu appears only once there is a credit to copy.
 */
import { Component, inject } from '@angular/core';
import { ContentMenuComponent } from '@/ui/dialogs';
import { ActionButtonModel } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { RequisitesSharing } from '../requisites/requisites-sharing';
import { CreditAboutComponent } from './credit-about';
import { CreditPageContent, creditPageData } from './credit-page-data';
import { creditTermsText } from './credit-texts';

/** The terms of the credit or overdraft `:creditId`. */
@Component({
  selector: 'vn-credit-about-page',
  imports: [ContentMenuComponent, CreditAboutComponent, LoadedComponent, PageComponent],
  template: `
    @let content = data.value();
    <vn-page title="О кредите">
      @if (content) {
        <vn-content-menu page-menu [model]="menu" (toAction)="copy(content)" />
      }
      <vn-loaded [data]="data" failedTitle="Не удалось загрузить кредит" emptyTitle="Кредит не найден">
        @if (content) {
          <credit-about [model]="content.credit" />
        }
      </vn-loaded>
    </vn-page>
  `,
})
export class CreditAboutPage {
  /**
   * Called without needs, so neither the schedule nor the company is requested. It uses inject,
   * and so must run while the component is being constructed.
   */
  protected readonly data = creditPageData();
  protected readonly menu = [new ActionButtonModel('copy', 'Скопировать')];

  private readonly sharing = inject(RequisitesSharing);

  /**
   * The menu has a single item, so the chosen action isn't looked at.
   */
  protected copy({ credit }: CreditPageContent): void {
    this.sharing.copyToClipboard(creditTermsText(credit));
  }
}
