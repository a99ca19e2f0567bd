/*
 * Runs a card order from the choice of a program to the bank's confirmation. A tapped slide makes
 * begin() load what the form needs and build one OpenCardFormModel, which the steps then fill in
 * turn. A virtual card goes 'account', 'limit', 'word'; a plastic one goes 'account', 'branch',
 * 'word'. The last step submits the model, whose Submitted subject leads to send(). Clearing the
 * form, by cancelling or after success, brings the slider back.
 */
import { Component, inject, signal } from '@angular/core';
import { finalize, forkJoin, switchMap, take } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { AbstractConfirmationManager, DocumentIdentity } from '@/documents';
import { ProductService } from '@/products';
import { ModalService } from '@/ui/dialogs';
import {
  CheckboxControlComponent,
  CheckboxControlModel,
  SelectItem,
  StringAutocompleteInputControlComponent,
} from '@/ui/forms';
import { MoneyComponent, UiButtonComponent } from '@/ui/kit';
import { BankService } from '@/user';
import { CardIssueService } from '../issue/card-issue-service';
import { CardLimitComponent } from '../issue/card-limit';
import { CardSecretWordComponent } from '../issue/card-secret-word';
import { CardSelectAccountComponent } from '../issue/card-select-account';
import { CardsSliderComponent } from '../issue/cards-slider';
import { OpenCardFormModel, OpenCardRequest } from '../issue/open-card-form-model';

/** The steps of a card's issue, strung together. No step asks for the branch, so this host does. */
@Component({
  selector: 'vn-card-issue-sample',
  imports: [
    CardLimitComponent,
    CardSecretWordComponent,
    CardSelectAccountComponent,
    CardsSliderComponent,
    CheckboxControlComponent,
    MoneyComponent,
    StringAutocompleteInputControlComponent,
    UiButtonComponent,
  ],
  template: `
    @if (form(); as form) {
      <div class="card card_pad stack">
        <p class="text-small">
          {{ form.ProgCard?.Caption }}, выпуск:
          <vn-money [amount]="form.TotalCommission" [currency]="form.ProgCard?.CommissionCurrIsoCode" />
        </p>
        @if (step() === 'account') {
          <card-select-account [model]="form" (toNextStep)="step.set(form.Virtual ? 'limit' : 'branch')" />
        } @else if (step() === 'limit') {
          <card-limit [model]="form" (toNextStep)="step.set('word')" />
        } @else if (step() === 'branch') {
          <string-autocomplete-input-control [model]="form.branch" [options]="{ showLabel: true }" />
          @if (!form.AdditCard) {
            <checkbox-control [model]="form.urgent" />
          }
          <vn-ui-button [enabled]="!!form.branch.CurrentValue" (onClick)="step.set('word')"
            >Продолжить</vn-ui-button
          >
        } @else {
          <card-secret-word [model]="form" (toNextStep)="form.submit()" />
        }
        <vn-ui-button type="link" [enabled]="!form.Loading" (onClick)="this.form.set(undefined)"
          >Отмена</vn-ui-button
        >
      </div>
    } @else {
      <checkbox-control [model]="isAdditional" />
      <vn-cards-slider withButton (toDetailsEvent)="begin($event)" />
    }
  `,
})
export class CardIssueSample {
  /**
   * Read in begin() when the loaded data arrive, not at the tap, so a change made while they load
   * still counts.
   */
  protected readonly isAdditional = new CheckboxControlModel('Additional', false, {
    label: 'Дополнительная карта',
  });
  /**
   * Undefined means that no order is under way and the slider is shown. In the template the alias
   * `form` hides this signal, hence `this.form` in the cancel button.
   */
  protected readonly form = signal<OpenCardFormModel | undefined>(undefined);
  protected readonly step = signal<'account' | 'limit' | 'branch' | 'word'>('account');

  private readonly issueService = inject(CardIssueService);
  private readonly productService = inject(ProductService);
  private readonly bankService = inject(BankService);
  private readonly confirmation = inject(AbstractConfirmationManager);
  private readonly modalService = inject(ModalService);

  /**
   * forkJoin emits once, after all three reads have completed; if one fails, the error is shown,
   * no form is made and the slider stays.
   */
  protected begin(programId: string): void {
    forkJoin([
      this.issueService.getProgCardById(programId),
      this.productService.getAccountList(),
      this.bankService.getBanks(),
    ]).subscribe({
      next: ([program, accounts, branches]) => {
        const forCards = accounts.filter(({ Type }) => Type === '7');
        // The model preselects the first of the accounts passed here and takes the additional-card
        // flag for good: it is readonly, and send() chooses the request by it.
        const form = new OpenCardFormModel(program, forCards, this.isAdditional.getValue());
        // AbsCode becomes the item's value, which the request later carries as giveBranchCode.
        form.BankItems = branches.map(({ AbsCode, ShortName }) => new SelectItem(AbsCode, ShortName));
        // Has to run before the steps are shown: it makes the branch required or not, and the
        // account step picks its successor by Virtual. A program without the flag counts as
        // plastic.
        form.changeType(!!program?.VirtualCard);
        // Submitted doesn't complete after a request, so the same form can be submitted again when
        // the bank refuses.
        form.Submitted.subscribe((request) => this.send(form, request));
        // The step outlives a form. Without this reset, an order cancelled at 'word' would make
        // the next one open there.
        this.step.set('account');
        this.form.set(form);
      },
      error: (error: unknown) => this.modalService.showError(error),
    });
  }

  /**
   * Sends the request, then opens the confirmation for the document the bank created. take(1) ends
   * the stream at the first confirmation, and finalize clears Loading on success and failure
   * alike. If the confirmation completes without emitting, neither handler runs and the form stays
   * open.
   */
  private send(form: OpenCardFormModel, request: OpenCardRequest): void {
    form.Loading = true;
    (form.AdditCard
      ? this.issueService.requestOpenAdditCard(request)
      : this.issueService.requestOpenCard(request)
    )
      .pipe(
        switchMap(({ Result, ErrorModel: refusal }) => {
          const { Id } = DocumentIdentity.fromDto(Result ?? {});
          // Without an id there is nothing to confirm. Throwing inside switchMap turns the refusal
          // into a stream error, so it reaches the handler below like a failed request.
          if (!Id) {
            throw refusal ?? ErrorModel.create('Не удалось получить ответ банка.');
          }
          return this.confirmation.openConfirm(Id, form.toRequisites(), true);
        }),
        take(1),
        finalize(() => (form.Loading = false)),
      )
      .subscribe({
        next: () => {
          this.form.set(undefined);
          this.modalService.showSuccess('Заявка отправлена в банк.');
        },
        // The form isn't cleared here, so what was entered is kept for another try.
        error: (error: unknown) => this.modalService.showError(error),
      });
  }
}
