import { Component, DestroyRef, inject, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { PayControlCodeForm, PayControlSecurityModel, SecurityFormComponent } from '@/signing/confirmation';
import { PayControlKeyManagerService } from '@/signing/pay-control';
import { ModalService } from '@/ui/dialogs';
import { UiButtonComponent } from '@/ui/kit';
import { Sample, SectionPage } from '@/ui/showcase';
import { PayControlServerService } from '../server/pay-control-server-service';
import { TransactionWatcher } from '../server/transaction-watcher';
import { PayControlTransactionModel } from '../server/transactions';

/** An operation that is made on the PayControl server itself, and confirmed with the code for its QR code. */
@Component({
  selector: 'vn-pay-control-section',
  imports: [Sample, SectionPage, SecurityFormComponent, UiButtonComponent],
  template: `
    <vn-section title="Сервер PayControl">
      <vn-sample title="На телефоне (?phone=android); код даёт /offline. Состояние: {{ state() }}">
        @if (step(); as step) {
          <vn-security-form
            [Model]="step.form"
            (submit)="confirm(step.transaction, step.form)"
            (refresh)="begin()"
            (cancel)="end()"
          />
        } @else {
          <vn-ui-button type="secondary" (onClick)="begin()">Создать операцию</vn-ui-button>
        }
      </vn-sample>
    </vn-section>
  `,
})
export class PayControlSection {
  protected readonly state = signal('');
  protected readonly step = signal<
    { transaction: PayControlTransactionModel; form: PayControlCodeForm } | undefined
  >(undefined);

  private readonly server = inject(PayControlServerService);
  private readonly keyManager = inject(PayControlKeyManagerService);
  private readonly modalService = inject(ModalService);
  private watcher?: TransactionWatcher;

  constructor() {
    inject(DestroyRef).onDestroy(() => this.end());
  }

  protected begin(): void {
    this.create().catch((error) => this.modalService.showError(error));
  }

  protected confirm(transaction: PayControlTransactionModel, form: PayControlCodeForm): void {
    const model = form.toModel()!;
    this.server.confirmTransaction(transaction, model.Input ?? '').subscribe({
      error: (error) =>
        form.fromModel(Object.assign(model, { ErrorText: ErrorModel.safeCast(error).ErrorText })),
    });
  }

  protected end(): void {
    this.watcher?.stop();
    this.step.set(undefined);
  }

  private async create(): Promise<void> {
    const { userId } = (await this.keyManager.getPayControlReqv()) ?? {};
    if (!userId) {
      throw ErrorModel.create('Ключ не привязан в ДБО');
    }
    if (!(await firstValueFrom(this.server.getUser(userId)))) {
      await firstValueFrom(this.server.registerUser({ Id: userId, PayControlId: userId }));
    }
    const toDto = () => ({ userId, type: 'Offline', text: 'Пробная операция' });
    const request = { RequestId: 'kit', UserId: userId, toDto };
    const transaction = await firstValueFrom(this.server.createTransaction(request));
    const form = new PayControlCodeForm(
      Object.assign(new PayControlSecurityModel(), { QrCode: transaction.QrCode }),
    );
    form.setOfflineConfirm();
    this.step.set({ transaction, form });
    this.watcher = this.server.startWatchTransactionState(
      transaction.TransactionId,
      userId,
      request.RequestId,
    );
    this.watcher.states.subscribe({
      next: ({ State, IsDecided }) => {
        this.state.set(State);
        if (IsDecided) {
          this.end();
        }
      },
      error: (error) => this.modalService.showError(error),
    });
  }
}
