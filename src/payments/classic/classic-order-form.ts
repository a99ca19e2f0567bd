/*
 * Lays the classic cells into the places that the general transfer form leaves open, marked by the
 * attributes `order-requisites`, `order-bank`, `order-contract`, `order-payer` and
 * `order-details`. It keeps no state: the cells belong to the model and are drawn by
 * `generic-control`. The contract is drawn only while the currency operation isn't disabled, and
 * since `vn-order-contract` loads the contracts when it is created, that condition also decides
 * whether they are requested.
 */
import { Component, input } from '@angular/core';
import { GenericControlComponent } from '@/ui/forms';
import { TransferPaymentOrderFormComponent } from '../forms';
import { ContragentClassicComponent } from '../payees/classic';
import { ClassicOrderFormModel } from './classic-order-form-model';
import { OrderContractComponent } from './order-contract';

/** The form of a payment in rubles with every cell of the paper order. */
@Component({
  selector: 'vn-classic-order-form',
  imports: [
    ContragentClassicComponent,
    GenericControlComponent,
    OrderContractComponent,
    TransferPaymentOrderFormComponent,
  ],
  template: `
    @let model = Model();
    <transfer-payment-order-form [Model]="model">
      <vn-contragent-classic order-requisites [Model]="model.requisites" />
      <ng-container order-bank>
        <generic-control [model]="model.banks.payeeBank" />
        <generic-control [model]="model.banks.payeeBankAccount" />
      </ng-container>
      <ng-container order-contract>
        @if (!model.operation.Disabled) {
          <vn-order-contract [operation]="model.operation" />
        }
      </ng-container>
      <ng-container order-payer>
        @for (cell of model.payer.controls; track cell) {
          <generic-control [model]="cell" />
        }
        <generic-control [model]="model.banks.payerBank" />
        <generic-control [model]="model.banks.payerBik" />
        <generic-control [model]="model.banks.payerBankAccount" />
      </ng-container>
      <ng-container order-details>
        @for (cell of model.fixedCells; track cell) {
          <generic-control [model]="cell" />
        }
      </ng-container>
    </transfer-payment-order-form>
  `,
})
export class ClassicOrderFormComponent {
  /**
   * The classic model is required because the template reads `banks` and `fixedCells`, which it
   * adds to the transfer form.
   */
  readonly Model = input.required<ClassicOrderFormModel>();
}
