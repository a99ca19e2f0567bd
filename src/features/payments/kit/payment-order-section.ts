import { NgComponentOutlet } from '@angular/common';
import { Component, Type, computed, inject, linkedSignal } from '@angular/core';
import { ContragentType } from '@/documents';
import { ClassicOrderFormComponent, ClassicOrderFormModel } from '@/payments/classic';
import { FormTypeSwitchComponent } from '@/payments/classic/switch';
import { TransferPaymentOrderFormComponent, TransferPaymentOrderFormManagerService } from '@/payments/forms';
import type { TransferPaymentOrderFormModel } from '@/payments/forms';
import { ModalService } from '@/ui/dialogs';
import { GenericControlComponent, SelectControlModel, SelectItem } from '@/ui/forms';
import { UiButtonComponent } from '@/ui/kit';
import { LoadedComponent } from '@/ui/shell';
import { Sample, SectionPage } from '@/ui/showcase';
import { CompanyData } from '@/user';

const { UL, NALOG, TAMOZH } = ContragentType;

/** The form of a payment in rubles, classic and full, with the fields and buttons that no page has. */
@Component({
  selector: 'vn-payment-order-section',
  imports: [
    FormTypeSwitchComponent,
    GenericControlComponent,
    LoadedComponent,
    NgComponentOutlet,
    Sample,
    SectionPage,
    UiButtonComponent,
  ],
  template: `
    <vn-section title="Рублевый платёж">
      <vn-loaded [data]="data" failedTitle="Не удалось загрузить форму">
        @if (form(); as shown) {
          <div class="stack">
            <vn-sample title="Вид формы и выплата сотрудникам">
              <div class="card card_pad stack">
                <generic-control [model]="kind" />
                <vn-form-type-switch [form]="shown" (formChange)="form.set($event)" />
                <generic-control [model]="shown.salary.kind" />
              </div>
            </vn-sample>
            <ng-container *ngComponentOutlet="formComponent(); inputs: { Model: shown }" />
            <vn-ui-button (onClick)="save(shown)">Сохранить</vn-ui-button>
            <vn-ui-button type="secondary" (onClick)="manager.confirmAndTell(shown)">Провести</vn-ui-button>
            <vn-ui-button type="link" (onClick)="shown.reset()">Очистить</vn-ui-button>
          </div>
        }
      </vn-loaded>
    </vn-section>
  `,
})
export class PaymentOrderSection {
  protected readonly manager = inject(TransferPaymentOrderFormManagerService);
  protected readonly kind = new SelectControlModel(
    'Kind',
    UL,
    [
      new SelectItem(UL, 'Рублевый'),
      new SelectItem(NALOG, 'Налоговый'),
      new SelectItem(TAMOZH, 'Таможенный'),
    ],
    { label: 'Платёж' },
  );
  protected readonly data = new CompanyData({
    isForm: true,
    params: () => this.kind.CurrentValue as ContragentType,
    load: (corrType) =>
      this.manager.initialize(new ClassicOrderFormModel(), { corrType, controlsWithCounter: true }),
  });
  protected readonly form = linkedSignal(() => this.data.value());
  protected readonly formComponent = computed<Type<unknown>>(() =>
    this.form()?.FormClassic ? ClassicOrderFormComponent : TransferPaymentOrderFormComponent,
  );

  private readonly modalService = inject(ModalService);

  protected save(form: TransferPaymentOrderFormModel): void {
    (form.Id ? this.manager.updatePlatPor(form) : this.manager.submit(form)).subscribe({
      next: () => this.modalService.showSuccess('Платеж сохранен для дальнейшего подписания.'),
      error: (error: unknown) => this.modalService.showError(error),
    });
  }
}
