import { JsonPipe } from '@angular/common';
import { Component, inject, signal } from '@angular/core';
import { Observable, forkJoin, map } from 'rxjs';
import { ContragentType, contragentTypeCaption } from '@/documents';
import { ContragentService } from '@/payments/payees';
import { ClassicRequisitesForm, ContragentClassicComponent } from '@/payments/payees/classic';
import { ContragentReportService } from '@/payments/rating/report';
import { ModalService } from '@/ui/dialogs';
import { GenericControlComponent, SearchControlComponent } from '@/ui/forms';
import { UiButtonComponent } from '@/ui/kit';
import { LoadedComponent } from '@/ui/shell';
import { Sample, SectionPage } from '@/ui/showcase';
import { CompanyData } from '@/user';
import { ContragentModel } from '../contragent-model';
import { ContragentListModel } from './contragent-list-model';

const inn = '7802540116';

/** What the directory and the rating service can do beyond their pages. */
@Component({
  selector: 'vn-contragents-section',
  imports: [
    ContragentClassicComponent,
    GenericControlComponent,
    JsonPipe,
    LoadedComponent,
    Sample,
    SearchControlComponent,
    SectionPage,
    UiButtonComponent,
  ],
  template: `
    <vn-section title="Контрагенты">
      <vn-sample title="Поиск, статусы и действия">
        <div class="stack stack_close">
          <search-control [model]="list.FilterModel.Search" />
          <generic-control [model]="list.FilterModel.ContragentType" />
          <vn-loaded
            [data]="directory"
            [isEmpty]="!list.DataFilter().length"
            failedTitle="Не удалось загрузить контрагентов"
            emptyTitle="Контрагенты не найдены"
          >
            <ul class="card">
              @for (row of list.DataFilter(); track row.Id) {
                <li class="row">
                  <div class="row__text">
                    <p class="text-strong">{{ row.Fullname }}</p>
                    <p class="text-small">{{ row.Type }}, {{ row.StatusTitle }}</p>
                    <p class="text-small">{{ row.PrimaryAccount?.CorrAccNumber }}</p>
                    @for (action of row.AvailableActions; track action.Action) {
                      <span class="tag tag_quiet">{{ action.Title }}</span>
                    }
                  </div>
                </li>
              }
            </ul>
          </vn-loaded>
        </div>
      </vn-sample>
      <vn-sample title="Отчёт о контрагенте">
        <div class="stack stack_close">
          <vn-ui-button type="secondary" (onClick)="showReport()">Полный отчёт</vn-ui-button>
          <vn-ui-button type="secondary" (onClick)="showBlockedAccounts()"
            >Заблокированные счета</vn-ui-button
          >
          <vn-ui-button type="secondary" (onClick)="openExcerpt()">Выписка</vn-ui-button>
          <pre class="text-note">{{ answer() | json }}</pre>
        </div>
      </vn-sample>
      @for (sample of classicForms; track sample) {
        <vn-sample [title]="sample.title">
          <vn-contragent-classic class="card card_pad" [Model]="sample.form" />
        </vn-sample>
      }
    </vn-section>
  `,
  styles: `
    pre {
      overflow-x: auto;
    }
  `,
})
export class ContragentsSection {
  private readonly contragentService = inject(ContragentService);
  private readonly reportService = inject(ContragentReportService);
  private readonly modalService = inject(ModalService);

  protected readonly directory = new CompanyData({
    load: () => this.contragentService.getCorrespondentList(),
  });
  protected readonly list = new ContragentListModel(() =>
    ContragentModel.prepareData(this.directory.value()),
  );
  protected readonly answer = signal<unknown>(undefined);
  protected readonly classicForms = [ContragentType.UL, ContragentType.NALOG, ContragentType.TAMOZH].map(
    (kind) => ({
      title: `Классическая форма: ${contragentTypeCaption(kind)}`,
      form: new ClassicRequisitesForm(kind),
    }),
  );

  protected showReport(): void {
    const answers = forkJoin([this.reportService.getFullRating(inn), this.reportService.getRelations(inn)]);
    this.print(
      answers.pipe(
        map(([report, relations]) => {
          report?.fromRelations(relations);
          return report;
        }),
      ),
    );
  }

  protected showBlockedAccounts(): void {
    this.print(this.reportService.getContragentBlockedAccountsInfo(inn));
  }

  protected openExcerpt(): void {
    this.print(this.reportService.getContragentExcerptInfo(inn).pipe(map((file) => file?.type)));
  }

  private print(answer: Observable<unknown>): void {
    answer.subscribe({
      next: (value) => this.answer.set(value),
      error: (error: unknown) => this.modalService.showError(error),
    });
  }
}
