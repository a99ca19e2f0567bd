import { Component, DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Subject, filter, finalize, map, of, switchMap } from 'rxjs';
import { FileShareService } from '@/core/files';
import { ErrorModel } from '@/core/http';
import { HistoryService, getDefaultHistoryRequest } from '@/history';
import { HistoryPrintService, StatementChecklistPrintFormModel } from '@/history/print-dialog';
import { StatementSelectPrintFormModel } from '@/history/statement-form';
import type { StatementFormFactory, StatementPrintFormModel } from '@/history/statement-form';
import { CashFlowSummary, HistoryCashFlowComponent } from '@/history/summary';
import { ProductService } from '@/products';
import type { AccountModel } from '@/products';
import { ModalService } from '@/ui/dialogs';
import { UiButtonComponent } from '@/ui/kit';
import { LoadedComponent } from '@/ui/shell';
import { Sample, SectionPage } from '@/ui/showcase';
import { CompanyData } from '@/user';
import { TotalsSample } from './totals-sample';

/** How long the dialog without a form stays open, in ms. */
const sampleWork = 4000;

/** What the history has that no page shows. */
@Component({
  selector: 'vn-history-section',
  imports: [HistoryCashFlowComponent, LoadedComponent, Sample, SectionPage, TotalsSample, UiButtonComponent],
  template: `
    <vn-section title="История и выписки">
      <vn-sample title="Движение денег по первому счету">
        <vn-loaded
          [data]="flow"
          failedTitle="Не удалось загрузить операции"
          emptyTitle="У компании пока нет счетов."
        >
          @if (flow.value(); as summary) {
            <history-cash-flow [transaction]="summary" />
          }
        </vn-loaded>
      </vn-sample>
      <vn-sample title="Выписка в диалоге">
        <div class="stack stack_close">
          <vn-ui-button type="secondary" [enabled]="!isPrinting()" (onClick)="printFromList()"
            >Счета списком</vn-ui-button
          >
          <vn-ui-button type="secondary" [enabled]="!isPrinting()" (onClick)="printSigned()"
            >Счета с галочками и подпись</vn-ui-button
          >
          <vn-ui-button type="secondary" (onClick)="showWaiting()">Только ожидание</vn-ui-button>
        </div>
      </vn-sample>
      <vn-sample title="Полный фильтр, остатки по дням и сумма выбранного"><vn-totals-sample /></vn-sample>
    </vn-section>
  `,
})
export class HistorySection {
  private readonly productService = inject(ProductService);
  private readonly historyService = inject(HistoryService);
  private readonly printService = inject(HistoryPrintService);
  private readonly fileShareService = inject(FileShareService);
  private readonly modalService = inject(ModalService);
  private readonly destroyRef = inject(DestroyRef);

  protected readonly isPrinting = signal(false);
  protected readonly flow = new CompanyData({
    load: () =>
      this.productService
        .getAccountList()
        .pipe(switchMap(([first]) => (first ? this.loadFlow(first) : of(undefined)))),
    reloadOn: this.historyService.onBalanceChange(),
  });

  protected printFromList(): void {
    this.print((accounts, depth) => new StatementSelectPrintFormModel(accounts, depth));
  }

  protected printSigned(): void {
    this.print((accounts, depth) => {
      const form = new StatementChecklistPrintFormModel(accounts, depth);
      form.sign.Visible = true;
      return form;
    });
  }

  protected showWaiting(): void {
    setTimeout(this.printService.openOnlyLoadingModal(), sampleWork);
  }

  private print(createForm: StatementFormFactory<StatementPrintFormModel>): void {
    const closed = new Subject<void>();
    this.isPrinting.set(true);
    this.printService
      .openHistoryPrintModal(createForm, { closed })
      .pipe(
        switchMap((file) =>
          this.printService.checkStatementBeforeDownload(file.url).pipe(
            filter(Boolean),
            switchMap(() => this.fileShareService.exportUrlFile(file.url, file.fileName)),
          ),
        ),
        finalize(() => {
          closed.next();
          this.isPrinting.set(false);
        }),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({ error: (error: unknown) => this.modalService.showError(error) });
  }

  private loadFlow(account: AccountModel) {
    return this.historyService.getDocumentWithStatements(getDefaultHistoryRequest(account)).pipe(
      map((history) => {
        // The sums of half a history would be wrong.
        if (history.IsIncomplete) {
          throw ErrorModel.create('Попробуйте повторить позже.');
        }
        return new CashFlowSummary(history);
      }),
    );
  }
}
