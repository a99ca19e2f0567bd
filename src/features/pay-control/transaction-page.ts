import { Component, OnDestroy, computed, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { RoutingStateService, markPage, routeParameters } from '@/core/navigation';
import { SessionLock } from '@/core/session';
import { OperationSubjectComponent } from '@/signing/confirmation';
import { PayControlDocumentManagerService, PayControlTransactionDocument } from '@/signing/pay-control';
import { ModalService, TapGuardDirective } from '@/ui/dialogs';
import { DetailRow, EmptyListComponent, ProductInfoTableComponent, UiButtonComponent } from '@/ui/kit';
import { PageComponent } from '@/ui/shell';

type Decision = 'confirmOnline' | 'declineOnline';

/** One thing that waits in PayControl: the user reads it, and confirms or declines it. */
@Component({
  selector: 'vn-pay-control-transaction-page',
  imports: [
    EmptyListComponent,
    OperationSubjectComponent,
    PageComponent,
    ProductInfoTableComponent,
    TapGuardDirective,
    UiButtonComponent,
  ],
  templateUrl: './transaction-page.html',
})
export class PayControlTransactionPage implements OnDestroy {
  private readonly documentManager = inject(PayControlDocumentManagerService);
  private readonly modalService = inject(ModalService);
  private readonly routingState = inject(RoutingStateService);
  private readonly router = inject(Router);
  private readonly sessionLock = inject(SessionLock);

  protected readonly document = this.documentManager.getTransaction(routeParameters().params['id'] ?? '');
  protected readonly isGone = signal(!this.document);
  /** The only one has to be decided, as long as that works. */
  protected readonly showBack = computed(() => this.isGone() || this.hasFailed() || this.isOneOfSeveral);
  protected readonly deciding = signal<Decision | undefined>(undefined);
  protected readonly lead = this.document && findLead(this.document);
  protected readonly rows = [
    ...(this.document?.Title ? [new DetailRow('Тип операции', this.document.Title)] : []),
    ...(this.document?.Table ?? [])
      .filter((row) => row !== this.lead?.sum && row !== this.lead?.payee)
      .map(({ Name, Value }) => new DetailRow(Name, Value)),
  ];

  private readonly isOneOfSeveral = (this.documentManager.Documents()?.length ?? 0) > 1;
  private readonly hasFailed = signal(false);

  /**
   * Leaving the only waiting transaction declines it, as nothing would show it again.
   * If a new one has come meanwhile, the list has been read anew and still offers this one, so it stays.
   */
  ngOnDestroy(): void {
    const { document } = this;
    const isOpen =
      !!document && !this.deciding() && this.documentManager.getTransaction(document.Id) === document;
    if (isOpen && !this.isOneOfSeveral && this.sessionLock.isUnlocked()) {
      this.documentManager.declineOnline(document.Id).catch((error) => {
        if (this.documentManager.getTransaction(document.Id)) {
          this.modalService.showError(error, 'Операция ещё ждёт в PayControl');
        }
      });
    }
  }

  protected async decide(decision: Decision): Promise<void> {
    const isStillHere = markPage(this.router);
    this.deciding.set(decision);
    try {
      await this.documentManager[decision](this.document!.Id);
      if (isStillHere()) {
        await this.routingState.toBack();
      }
    } catch (error) {
      this.hasFailed.set(true);
      this.isGone.set(!this.documentManager.getTransaction(this.document!.Id));
      if (!this.isGone()) {
        this.modalService.showError(error);
      }
    }
    this.deciding.set(undefined);
  }
}

/** The rows that lead the page. With several sums none does: it would pass for the total. */
function findLead({ Payee, Sums }: PayControlTransactionDocument) {
  return Sums.length === 1 ? { payee: Payee, sum: Sums[0] } : undefined;
}
