/*
 * Gathers what the acquiring section opens with: the agreement's number and date, and whether the
 * company has made such a request within the last year. The organization and the requests load
 * separately, so one can be there before the other. The request check runs again when the document
 * list changes and when the page is entered. The history list gets its own options, which name the
 * same document and type code as the check.
 */
import { Component, computed, inject } from '@angular/core';
import { NavController } from '@ionic/angular/common';
import { Observable, map } from 'rxjs';
import { DateUtils } from '@/core/utilities';
import { DocumentIdentity, RoutedDocument } from '@/documents';
import { DocumentListQuery, HistoryService } from '@/history';
import type { HistoryListOptions } from '@/history';
import { SimpleCorporateHistoryListComponent } from '@/history/views';
import { ContentMenuComponent } from '@/ui/dialogs';
import { DateRange } from '@/ui/forms';
import { ActionButtonModel, EmptyListComponent, UiButtonComponent } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { CompanyData, UserService } from '@/user';

/**
 * Shared by the list's options and by `checkRequests`, so both look at the same kind of document.
 */
const clientRequests = new DocumentIdentity('qorsaul_req', 'client_request');

/** The company's agreement on acquiring, and its requests of the last year or an invitation to make one. */
@Component({
  selector: 'vn-acquiring-layout-page',
  imports: [
    ContentMenuComponent,
    EmptyListComponent,
    LoadedComponent,
    PageComponent,
    SimpleCorporateHistoryListComponent,
    UiButtonComponent,
  ],
  templateUrl: './acquiring-layout-page.html',
})
export class AcquiringLayoutPage {
  /**
   * Must stay above `hasRequests`, whose initializer calls it at once for `reloadOn`.
   */
  private readonly historyService = inject(HistoryService);
  private readonly userService = inject(UserService);
  private readonly navigation = inject(NavController);

  protected readonly menu = [new ActionButtonModel('create', 'Заявка на эквайринг', 1)];
  protected readonly historyOptions: Partial<HistoryListOptions> = {
    docParams: [clientRequests],
    typeCodes: ['reqAQR'],
    withoutFilter: true,
  };
  protected readonly hasRequests = new CompanyData({
    load: () => this.checkRequests(),
    reloadOn: this.historyService.onDocumentListChange(),
  });
  /**
   * Needs both number and date: an agreement with only one of them, or an organization that hasn't
   * loaded yet, gives `undefined`.
   */
  protected readonly contract = computed(() => {
    const { AcquiringAgreementNumber: number, AcquiringAgreementDate: date } =
      this.organization.value() ?? {};
    return number && date ? { number, date: DateUtils.toShortDate(date) } : undefined;
  });

  private readonly organization = new CompanyData({ load: () => this.userService.getOrganization() });

  ionViewWillEnter(): void {
    // A load already under way is left to finish, so entering the page doesn't ask for the same
    // thing twice.
    if (!this.hasRequests.isLoading()) {
      this.hasRequests.load();
    }
  }

  protected connect(): void {
    void this.navigation.navigateForward('/cabinet/acquiring/connection');
  }

  /**
   * The query names only the document and the period, so requests of other types can come back
   * too. One 'reqAQR' among them is enough for `true`; an empty list gives `false`.
   */
  private checkRequests(): Observable<boolean> {
    return this.historyService
      .getDocuments(new DocumentListQuery(clientRequests, DateRange.getLastYear()).toDto())
      .pipe(map((requests: RoutedDocument[]) => requests.some(({ TypeCode }) => TypeCode === 'reqAQR')));
  }
}
