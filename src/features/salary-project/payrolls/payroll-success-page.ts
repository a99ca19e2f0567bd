import { Component, computed } from '@angular/core';
import {
  AccordionItemComponent,
  DetailRow,
  DetailRowKind,
  DetailsActionComponent,
  MoneyComponent,
  OfferPurchaseDetailComponent,
  UiButtonComponent,
} from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { salaryUrls } from '../salary-navigation';
import { PayrollItemModel } from './payroll-item-model';
import { PayrollPaymentNoticeComponent } from './payroll-payment-notice';
import { PayrollViewPageBase } from './payroll-view-page-base';

/** How far a payroll that was just written has come, and that it is still to be paid. */
@Component({
  selector: 'salary-project-create-payroll-success',
  imports: [
    AccordionItemComponent,
    DetailsActionComponent,
    LoadedComponent,
    MoneyComponent,
    OfferPurchaseDetailComponent,
    PageComponent,
    PayrollPaymentNoticeComponent,
    UiButtonComponent,
  ],
  template: `
    <vn-page title="Ведомость">
      <vn-loaded
        [data]="data"
        failedTitle="Не удалось загрузить ведомость"
        emptyTitle="Этой ведомости больше нет"
      >
        @if (data.value(); as item) {
          <div class="stack">
            <div class="card card_pad stack stack_close">
              <h2 class="text-strong">Зарплатная ведомость {{ item.StatusTitle }}</h2>
              <vn-money class="sum sum_large" [amount]="item.SalarySum" [currency]="item.Currency" />
            </div>
            <accordion-item class="card" Title="Детали операции">
              <vn-offer-purchase-detail [model]="details()" />
            </accordion-item>
            <vn-payroll-payment-notice [model]="item" />
            <details-action [model]="availableActions()" (toAction)="toAction($event, item)" />
          </div>
        }
      </vn-loaded>
      <div page-footer class="stack stack_close">
        <vn-ui-button type="secondary" icon="plus" (onClick)="directToCreate()">Новый реестр</vn-ui-button>
        <vn-ui-button (onClick)="directToHistory()">Готово</vn-ui-button>
      </div>
    </vn-page>
  `,
})
export class PayrollSuccessPage extends PayrollViewPageBase {
  protected readonly details = computed(() => {
    const item = this.data.value();
    return item ? describe(item) : [];
  });
  protected readonly availableActions = computed(() =>
    this.data.value()?.Actions.filter(({ Action }) => Action === 'create_transfer' || Action === 'print'),
  );

  protected directToCreate(): void {
    this.navigation.replaceWith(salaryUrls.newPayroll);
  }
}

function describe(item: PayrollItemModel): DetailRow[] {
  const { ReceiverAccNumber, ReceiverName, IsSocialPayment, SocialPaymentName, SocialPaymentAccNumber } =
    item.Model;
  const social = [
    new DetailRow('Наименование выплаты', SocialPaymentName),
    new DetailRow('Номер счета поступления выплат', SocialPaymentAccNumber),
  ];
  return [
    new DetailRow('Номер реестра', item.Number),
    new DetailRow('Дата создания', item.FormattedDate),
    new DetailRow('Статус', item.StatusCaption),
    new DetailRow('Количество сотрудников', item.EmployeesCount),
    new DetailRow(
      'Сумма выплат',
      { amount: item.SalarySum, currencyISO: item.Currency },
      DetailRowKind.Money,
    ),
    new DetailRow('Расчетный счет', ReceiverAccNumber),
    new DetailRow('Наименование юр.лица', ReceiverName),
    new DetailRow('Социальные и иные выплаты', IsSocialPayment ? social : null, DetailRowKind.Table),
  ].filter(({ Body }) => Body);
}
