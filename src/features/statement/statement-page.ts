import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize, map, switchMap } from 'rxjs';
import { FileShareService } from '@/core/files';
import { RoutingStateService } from '@/core/navigation';
import { StatementService } from '@/history';
import {
  HistoryPrintFormComponent,
  StatementFormService,
  StatementSelectPrintFormModel,
} from '@/history/statement-form';
import { ModalService } from '@/ui/dialogs';
import { UiButtonComponent } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { CompanyData } from '@/user';

/** Gives the user a statement of the company's accounts as a file, to be sent, opened or kept. */
@Component({
  selector: 'vn-statement-page',
  imports: [HistoryPrintFormComponent, LoadedComponent, PageComponent, UiButtonComponent],
  templateUrl: './statement-page.html',
})
export class StatementPage {
  private readonly formService = inject(StatementFormService);
  private readonly statementService = inject(StatementService);
  private readonly fileShareService = inject(FileShareService);
  private readonly modalService = inject(ModalService);
  private readonly routingState = inject(RoutingStateService);
  private readonly destroyRef = inject(DestroyRef);

  /** No form for a company without accounts. */
  protected readonly data = new CompanyData({
    load: () =>
      this.formService
        .initialize((accounts, depth) => new StatementSelectPrintFormModel(accounts, depth))
        .pipe(map((form) => (form.products.ListItems.length ? form : undefined))),
    isForm: true,
  });

  protected submit(form: StatementSelectPrintFormModel): void {
    if (form.Loading) {
      return;
    }
    this.formService
      .submit(form)
      .pipe(
        switchMap((file) =>
          this.statementService.checkStatementBeforeDownload(file.url).pipe(map(() => file)),
        ),
        switchMap(({ url, fileName }) => this.fileShareService.exportUrlFile(url, fileName)),
        finalize(() => (form.Loading = false)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({ error: (error) => this.modalService.showError(error) });
  }

  protected toBack(): void {
    void this.routingState.toBack();
  }
}
