import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { EMPTY, catchError, exhaustMap, filter, interval, map } from 'rxjs';
import { TextareaControlComponent } from '@/ui/forms';
import { BalanceFormatDirective, CurrencySignDirective, UiButtonComponent } from '@/ui/kit';
import { HistoryBaseService } from '../abstract/history-base-service';
import { getMergedStatusCaption, getMergedStatusCssClass } from '../kinds/merged-status';
import { DocumentModelBase } from '../models/document-model-base';
import { RecallDialogBase } from './recall-dialog-base';

/** What a recall needs to know of a payroll. */
export interface RecalledPayroll extends Pick<
  DocumentModelBase,
  'DocModule' | 'DocType' | 'Id' | 'DocNumber' | 'Status'
> {
  /** The sum of its lines, in rubles. */
  getAmount(): number;
}

/** Milliseconds between two looks at the payroll's status. */
const pollInterval = 1000;

/** Asks why a payroll is to be recalled, and follows its status meanwhile: the bank may pay it out any moment. */
@Component({
  selector: 'salary-project-cancel-payroll-form',
  imports: [BalanceFormatDirective, CurrencySignDirective, TextareaControlComponent, UiButtonComponent],
  template: `
    @if (document(); as payroll) {
      <header class="modal__header"><h2 class="modal__title">Отмена операции</h2></header>
      <div class="modal__content stack">
        <div>
          <p class="text-strong">Зарплатная ведомость №{{ payroll.DocNumber }}</p>
          <p class="sum">
            <span [balanceFormat]="payroll.getAmount()"></span><span currencySign="RUB"></span>
          </p>
          <p class="text-small operation-status__item" [class]="statusClass()" role="status">
            {{ statusCaption() }}
          </p>
        </div>
        <textarea-control [model]="model.cause" />
      </div>
      <footer class="modal__footer">
        <div class="modal__controls">
          <vn-ui-button
            [form]="model"
            [enabled]="!status()?.IsEnd"
            [loading]="model.Loading"
            (onClick)="send()"
            >Отправить заявку</vn-ui-button
          >
          <vn-ui-button type="link" (onClick)="cancel.next()">Отмена</vn-ui-button>
        </div>
      </footer>
    }
  `,
})
export class SalaryCancelConfirmPage extends RecallDialogBase<RecalledPayroll> {
  protected readonly status = computed(() => (this.latest() ?? this.document())?.Status);
  protected readonly statusCaption = computed(() => getMergedStatusCaption(this.status()));
  protected readonly statusClass = computed(() => getMergedStatusCssClass(this.status()));

  private readonly historyService = inject(HistoryBaseService);
  private readonly latest = toSignal(
    interval(pollInterval).pipe(
      map(() => this.document()),
      filter(Boolean),
      exhaustMap((payroll) => this.historyService.getDocument(payroll, false).pipe(catchError(() => EMPTY))),
      filter(Boolean),
    ),
  );
}
