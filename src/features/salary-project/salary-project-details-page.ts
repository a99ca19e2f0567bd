import { Component, computed, inject } from '@angular/core';
import { Observable, firstValueFrom, map, of, switchMap } from 'rxjs';
import { DateUtils, ifItComes, sortByProps } from '@/core/utilities';
import { DocumentActionService, DocumentIdentity, RoutedDocument } from '@/documents';
import { HistoryListOptions, HistoryService } from '@/history';
import { SimpleCorporateHistoryListComponent } from '@/history/views';
import { ContentMenuComponent, ModalService } from '@/ui/dialogs';
import { DateRange } from '@/ui/forms';
import {
  ActionButtonModel,
  EmptyListComponent,
  MenuEntry,
  MenuListComponent,
  UiButtonComponent,
} from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { CompanyData, UserService } from '@/user';
import { SalaryNavigation, salaryUrls } from './salary-navigation';

/** How far the company is with the salary project. */
type Connection = 'connected' | 'claimed' | 'offered';

/** The first page of the salary project: the way to its work, or the way to get connected. */
@Component({
  selector: 'salary-project-details',
  imports: [
    ContentMenuComponent,
    EmptyListComponent,
    LoadedComponent,
    MenuListComponent,
    PageComponent,
    SimpleCorporateHistoryListComponent,
    UiButtonComponent,
  ],
  templateUrl: './salary-project-details-page.html',
})
export class SalaryProjectDetailsPage {
  private readonly userService = inject(UserService);
  private readonly historyService = inject(HistoryService);
  private readonly documentActions = inject(DocumentActionService);
  private readonly modalService = inject(ModalService);

  protected readonly navigation = inject(SalaryNavigation);
  protected readonly urls = salaryUrls;
  protected readonly sections: MenuEntry[] = [
    { title: 'Выплаты', icon: 'payment', run: () => this.navigation.open(salaryUrls.history) },
    { title: 'Сотрудники', icon: 'people', run: () => this.navigation.open(salaryUrls.employees) },
  ];
  protected readonly connection = new CompanyData({
    load: () => this.checkConnection(),
    reloadOn: this.historyService.onDocumentListChange(),
  });
  protected readonly menu = computed(() =>
    this.connection.value() === 'connected'
      ? [
          new ActionButtonModel('plus', 'Новая ведомость'),
          new ActionButtonModel('print', 'Печать заявки на подключение зарплатного проекта'),
        ]
      : [new ActionButtonModel('on', 'Заявка на зарплатный проект')],
  );
  protected readonly claimsOptions: Partial<HistoryListOptions> = {
    docParams: [new DocumentIdentity('qorsaul_req', 'client_request')],
    typeCodes: ['reqSP'],
    withoutFilter: true,
  };

  protected run(action: string): void {
    if (action === 'print') {
      void this.printClaim();
    } else {
      this.navigation.open(action === 'plus' ? salaryUrls.newPayroll : salaryUrls.connect);
    }
  }

  private async printClaim(): Promise<void> {
    const claims = (await firstValueFrom(ifItComes(this.getClaims(true)))) ?? [];
    const id = sortByProps(claims, [{ prop: 'DocDate' }]).find(({ Status }) => Status?.Complete)?.Id;
    if (id) {
      this.documentActions.printDocument(id);
    } else {
      this.modalService.showError('Не удалось распечатать заявку на получение зарплатного проекта');
    }
  }

  private checkConnection(): Observable<Connection> {
    const isConnected = (anew: boolean) =>
      this.userService
        .getOrganization(anew)
        .pipe(map(({ PaymentContractNumber }) => !!PaymentContractNumber));
    // A claim that the bank has carried out may have brought a contract that the app hasn't heard of yet.
    const byClaims = (claims: readonly RoutedDocument[]) =>
      isConnected(claims.some(({ Status }) => Status?.Complete)).pipe(
        map((connected): Connection => (connected ? 'connected' : claims.length ? 'claimed' : 'offered')),
      );
    return isConnected(false).pipe(
      switchMap((connected) =>
        connected ? of<Connection>('connected') : this.getClaims().pipe(switchMap(byClaims)),
      ),
    );
  }

  /** The claims for the project of the last year. Without them nobody knows whether one is on its way. */
  private getClaims(visual = false): Observable<RoutedDocument[]> {
    const { From, To } = DateRange.getLastYear();
    const params = {
      doc_module: 'qorsaul_req',
      doc_type: 'client_request',
      date_from: DateUtils.toCompactDate(From),
      date_to: DateUtils.toCompactDate(To),
    };
    return this.historyService
      .getDocuments(params, visual)
      .pipe(map((requests: RoutedDocument[]) => requests.filter(({ TypeCode }) => TypeCode === 'reqSP')));
  }
}
