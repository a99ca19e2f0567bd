import { Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { Observable, switchMap } from 'rxjs';
import { routeParameters } from '@/core/navigation';
import { DocumentFormFrameComponent, DocumentFormPage, requestTextsBeforeResult } from '@/documents';
import { toFactRows } from '@/products/facts';
import { ModalService } from '@/ui/dialogs';
import { AlertComponent, MoneyComponent, ProductInfoTableComponent } from '@/ui/kit';
import { DepositContainer } from '../deposit-container';
import { DepositCreateFormComponent } from './deposit-create-form';
import { DepositManagerService } from './deposit-manager-service';
import type { OpenDepositFormModel } from './open-deposit-form-model';

/** Opens a deposit under the program `:id`. */
@Component({
  selector: 'vn-deposit-create-page',
  imports: [
    AlertComponent,
    DepositCreateFormComponent,
    DocumentFormFrameComponent,
    MoneyComponent,
    ProductInfoTableComponent,
  ],
  templateUrl: './deposit-create-page.html',
})
export class DepositCreatePage extends DocumentFormPage<OpenDepositFormModel> {
  protected override readonly manager = inject(DepositManagerService);
  protected override readonly texts = requestTextsBeforeResult;
  protected readonly summary = computed(() => {
    const form = this.data.value();
    return (
      form &&
      toFactRows([
        ['Сумма к концу срока', form.AmountAtEnd(), form.Info().CurrIsoCode],
        ['Срок депозита', form.TermTitle()],
        ['Дата размещения депозита', form.DepositCreateDate()],
        ['Дата возврата депозита', form.DepositReturnDateTitle()],
        ['Процентная ставка годовых', form.Info().PercentValueFormatted],
        ['Выплата процентов', form.PercentPaymentType?.percentPaymentTypeCaption],
      ])
    );
  });

  private readonly programId = routeParameters().params['id'] ?? '';
  private readonly selectedParams = inject(DepositContainer).takeFormValue();
  private readonly modalService = inject(ModalService);

  constructor() {
    super();
    // The form doesn't wait for the bank's calendar. From another day on, the deposit also ends on another one.
    toObservable(computed(() => ({ form: this.data.value(), day: this.calendar.today() })))
      .pipe(
        switchMap(async ({ form }) => {
          const isMoved = !!form && !form.ActionRunning && (await this.manager.checkReturnDate(form));
          // Who is filling in the fields may not see the notice above them.
          return isMoved && !form.ActionRunning && form.Form.touched ? form.TermTitle() : undefined;
        }),
        takeUntilDestroyed(),
      )
      .subscribe((term) => term && this.modalService.showAttention(`Банк изменил срок депозита: ${term}.`));
  }

  override toBack(): void {
    void this.routingState.returnTo('/cabinet/deposit/list');
  }

  protected override fillForm(): Observable<OpenDepositFormModel> {
    return this.manager.createForm(this.programId, this.selectedParams);
  }

  protected override getNextPage(form: OpenDepositFormModel): string {
    return `/cabinet/deposit/create/${form.Info().Id}/success/${encodeURIComponent(form.Id ?? '')}`;
  }
}
