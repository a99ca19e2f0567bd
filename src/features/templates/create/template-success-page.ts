import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/common';
import { Observable, catchError, forkJoin, map, of, tap } from 'rxjs';
import { RoutingStateService, routeParameters } from '@/core/navigation';
import {
  DocumentActionService,
  DocumentIdentity,
  DocumentModelBase,
  MoneyDocumentModel,
  TemplateActionService,
} from '@/documents';
import { HistoryService } from '@/history';
import { TemplateService } from '@/payments/templates';
import {
  AccordionItemComponent,
  DetailsActionComponent,
  MoneyComponent,
  OfferPurchaseDetailComponent,
  UiButtonComponent,
} from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { CompanyData } from '@/user';
import { templateList } from '../template-urls';
import { TemplateResult, describeResult } from './template-result';

/** What was saved and sent: a template, a payment, or both. */
@Component({
  selector: 'vn-template-success-page',
  imports: [
    AccordionItemComponent,
    DetailsActionComponent,
    LoadedComponent,
    MoneyComponent,
    OfferPurchaseDetailComponent,
    PageComponent,
    UiButtonComponent,
  ],
  template: `
    <vn-page [title]="docId ? 'Информация о переводе' : 'Информация о шаблоне'" [showBack]="false">
      <vn-loaded
        [data]="result"
        failedTitle="Не удалось загрузить данные"
        [emptyTitle]="templateId ? 'Шаблон не найден' : 'Документ не найден'"
      >
        @if (result.value(); as result) {
          <div class="stack">
            <div class="card card_pad stack stack_close summary">
              @if (result.heading.length) {
                <h2 class="text-strong">
                  @for (line of result.heading; track $index) {
                    <span>{{ line }} </span>
                  }
                </h2>
              }
              <vn-money
                class="sum sum_large"
                [amount]="result.view.SourceModel.Amount"
                [currency]="result.view.Currency || 'RUB'"
              />
              <p>{{ result.view.ContragentFullname }}</p>
              <p class="text-small">{{ result.view.SourceModel.Description }}</p>
            </div>
            <accordion-item [Title]="result.detailsTitle">
              <vn-offer-purchase-detail [model]="result.details" />
            </accordion-item>
            <details-action [model]="result.view.Actions" (toAction)="toAction($event)" />
          </div>
        }
      </vn-loaded>
      <vn-ui-button page-footer (onClick)="toTemplates()">Готово</vn-ui-button>
    </vn-page>
  `,
  styles: `
    .summary {
      overflow-wrap: anywhere;
    }
    h2 span {
      display: block;
    }
  `,
})
export class TemplateSuccessPage {
  private readonly historyService = inject(HistoryService);
  private readonly templateService = inject(TemplateService);
  private readonly documentActions = inject(DocumentActionService);
  private readonly templateActions = inject(TemplateActionService);
  private readonly navigation = inject(NavController);
  private readonly history = inject(RoutingStateService);

  protected readonly templateId = routeParameters().params['templateId'];
  protected readonly docId = routeParameters().params['docId'];
  protected readonly result = new CompanyData({
    load: () => this.load(),
    reloadOn: this.historyService.onDocumentListChange(),
  });

  private readonly identity = new DocumentIdentity('qorsaul', 'doc_platpor', this.docId);

  protected toAction(action: string): void {
    if (action === 'repeat') {
      this.documentActions.toRepeatTransfer(this.identity);
    } else if (action === 'create_by_template') {
      this.templateActions.toTemplatePay(this.templateId ?? '');
    } else {
      void this.navigation.navigateRoot('/cabinet');
    }
  }

  protected toTemplates(): void {
    void this.history.returnTo(templateList);
  }

  private load(): Observable<TemplateResult | undefined> {
    const document = this.docId ? this.historyService.getDocument(this.identity, false) : of(undefined);
    if (!this.templateId) {
      return document.pipe(map((payment) => describeResult(undefined, payment)));
    }
    // The template alone tells enough when its payment doesn't come.
    return forkJoin([
      this.templateService.getById(this.templateId),
      document.pipe(
        tap(markAsTemplate),
        catchError(() => of(undefined)),
      ),
    ]).pipe(map(([template, payment]) => template && describeResult(template, payment)));
  }
}

/** The history keeps this document, and offers no second template of it. */
function markAsTemplate(payment?: DocumentModelBase): void {
  if (payment instanceof MoneyDocumentModel) {
    payment.OriginTemplateId ||= 'new_template';
  }
}
