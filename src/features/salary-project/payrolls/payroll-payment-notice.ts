import { Component, input } from '@angular/core';
import { AlertComponent } from '@/ui/kit';
import { PayrollItemModel } from './payroll-item-model';

/** That the employees are paid only once the company has paid the payroll. Gone when that is settled. */
@Component({
  selector: 'vn-payroll-payment-notice',
  imports: [AlertComponent],
  template: `
    @if (model().AwaitsPayment) {
      <vn-alert type="attention" withIcon>
        <span alert-header>Необходимо создать платежное поручение для оплаты реестра</span>
        Если оно уже создано и не отклонено, второе не нужно.
        @if (model().IsUnsent) {
          Сама ведомость еще не отправлена в банк.
        } @else {
          Сотрудники получат деньги после его исполнения.
        }
      </vn-alert>
    }
  `,
  styles: `
    :host:empty {
      display: none;
    }
  `,
})
export class PayrollPaymentNoticeComponent {
  readonly model = input.required<PayrollItemModel>();
}
