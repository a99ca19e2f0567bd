import { Component, inject, model } from '@angular/core';
import { ModalService } from '@/ui/dialogs';
import { CurrencyTransferFormComponent } from './currency-transfer-form';
import { CurrencyTransferFormModel } from './currency-transfer-form-model';
import { TransferPaymentOrderCurrFormManagerService } from './transfer-payment-order-curr-form-manager-service';

/** The form of a currency transfer on pages that show documents of any kind. */
@Component({
  selector: 'vn-currency-transfer-form-host',
  imports: [CurrencyTransferFormComponent],
  template: `<payment-order-curr-form [Model]="Model()" />`,
})
export class CurrencyTransferFormHostComponent {
  readonly Model = model.required<CurrencyTransferFormModel>();

  private readonly manager = inject(TransferPaymentOrderCurrFormManagerService);
  private readonly modalService = inject(ModalService);

  /** Carries what is typed over into a new form. */
  changeFormType(): void {
    const former = this.Model();
    this.manager
      .initialize(new CurrencyTransferFormModel(former.options), { doc: former.toModel() })
      .subscribe({
        next: (form) => {
          form.stored = former.stored;
          this.Model.set(form);
        },
        error: (error) => this.modalService.showError(error),
      });
  }
}
