import { Component, computed, inject } from '@angular/core';
import { tap } from 'rxjs';
import { DictionarySettings } from '@/core/settings';
import {
  CurrencyTransferFormComponent,
  CurrencyTransferFormModel,
  TransferPaymentOrderCurrFormManagerService,
} from '@/payments/currency';
import { GenericControlComponent } from '@/ui/forms';
import { AlertComponent, UiButtonComponent } from '@/ui/kit';
import { LoadedComponent } from '@/ui/shell';
import { Sample, SectionPage } from '@/ui/showcase';
import { CompanyData } from '@/user';
import { CurrencyNoticeFields } from './currency-notice-fields';

/** The form of a currency transfer with all that its page leaves out. */
@Component({
  selector: 'vn-currency-transfer-section',
  imports: [
    AlertComponent,
    CurrencyTransferFormComponent,
    GenericControlComponent,
    LoadedComponent,
    Sample,
    SectionPage,
    UiButtonComponent,
  ],
  template: `
    <vn-section title="Валютный платеж">
      <vn-loaded [data]="data" failedTitle="Не удалось загрузить форму">
        @if (data.value(); as form) {
          <div class="stack">
            <vn-sample title="Переключатели и уведомление">
              <div class="card card_pad stack">
                @for (field of switches(); track field) {
                  @if (!field.Disabled) {
                    <generic-control [model]="field" />
                  }
                }
              </div>
            </vn-sample>
            <vn-sample title="Сохранённые получатели; нажатие на первый заголовок заполняет форму">
              <payment-order-curr-form [Model]="form" />
            </vn-sample>
            @if (form.Advice) {
              <vn-alert>{{ form.Advice }}</vn-alert>
            }
            <vn-ui-button (onClick)="manager.applyAndTell(form, 'only_save')">Сохранить</vn-ui-button>
          </div>
        }
      </vn-loaded>
    </vn-section>
  `,
})
export class CurrencyTransferSection {
  protected readonly manager = inject(TransferPaymentOrderCurrFormManagerService);
  protected readonly data = new CompanyData({
    isForm: true,
    load: () =>
      this.manager
        .initialize(new CurrencyTransferFormModel({ testMode: true }), { useBeneficiary: true })
        .pipe(tap((form) => this.notice.controls.forEach((field) => form.addControl(field)))),
  });
  protected readonly switches = computed(() => {
    const { beneficiary, banks, isMultiCurr } = this.data.value()!;
    return [beneficiary.isSelf, banks.isOurBank, isMultiCurr, banks.searchMode, ...this.notice.controls];
  });

  private readonly notice = new CurrencyNoticeFields();

  constructor() {
    DictionarySettings.setOptions({ endpoints: { currTimePay: 'curr_time_pay' } });
  }
}
