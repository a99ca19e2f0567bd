import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { finalize } from 'rxjs';
import { PaymentFormSettings } from '@/documents';
import type { BudgetPayeeDetails } from '@/documents';
import { GenericControlComponent, TextareaControlComponent } from '@/ui/forms';
import type { ControlModel } from '@/ui/forms';
import {
  AccordionItemComponent,
  AlertAccordionComponent,
  AlertComponent,
  FormGroupComponent,
  InnerLinkComponent,
  ScrollToControlDirective,
} from '@/ui/kit';
import { LoadFailureComponent } from '@/ui/shell';
import { CreditChoiceComponent } from '../orders';
import { AfterHoursConsentComponent } from '../orders/after-hours-consent-block';
import { ContragentRequisitesComponent } from '../payees';
import { ContragentCheckRatingComponent } from '../rating';
import { TransferPaymentOrderFormManagerService } from './transfer-payment-order-form-manager-service';
import { TransferPaymentOrderFormModel } from './transfer-payment-order-form-model';

/**
 * The form of a payment in rubles. What the bank already knows of a payee is folded into one line. The classic form
 * folds nothing, and puts its cells into the slots `order-…`.
 */
@Component({
  selector: 'transfer-payment-order-form',
  imports: [
    AccordionItemComponent,
    AfterHoursConsentComponent,
    AlertAccordionComponent,
    AlertComponent,
    ContragentCheckRatingComponent,
    ContragentRequisitesComponent,
    CreditChoiceComponent,
    FormGroupComponent,
    GenericControlComponent,
    InnerLinkComponent,
    LoadFailureComponent,
    ScrollToControlDirective,
    TextareaControlComponent,
  ],
  templateUrl: './transfer-payment-order-form.html',
  styleUrl: './transfer-payment-order-form.css',
})
export class TransferPaymentOrderFormComponent {
  readonly Model = input.required<TransferPaymentOrderFormModel>();

  protected readonly extendedDayAlert = PaymentFormSettings.Instance.Form.ExtendedDayAlert;
  protected readonly isLoadingPayees = signal(false);

  /** Nothing is known of the payee, so that a name comes first. */
  protected readonly isMissing = computed(() => {
    const { FormClassic, destination, payee } = this.Model();
    const { account, bik } = destination;
    return !FormClassic && payee.isMissing && !payee.Known && !account.CurrentValue && !bik.CurrentValue;
  });
  protected readonly hasFaultInPayee = computed(() => {
    const { destination, payee } = this.Model();
    return hasFault([...payee.requisites.Controls, ...destination.controls]);
  });
  /** The user wants to see the requisites, or has to: then they stay. What is known and right is folded. */
  protected readonly isOpen = linkedSignal<{ known?: BudgetPayeeDetails; isFaulty: boolean }, boolean>({
    source: () => ({ known: this.Model().payee.Known, isFaulty: this.hasFaultInPayee() }),
    computation: ({ known, isFaulty }, previous) =>
      !known || isForOnce(known) || isFaulty || (previous?.source.known === known && previous.value),
  });
  protected readonly isFolded = computed(() => !this.Model().FormClassic && !this.isOpen());
  protected readonly summary = computed(() => {
    const { destination, payee } = this.Model();
    const { account, bik } = destination;
    const [inn, kbk] = ['Inn', 'Kbk'].map((name) => payee.requisites.getFormValue<string | null>(name));
    // The names of people stand among what is folded.
    const person = payee.name?.Disabled && payee.requisites.toModel()?.Fullname;
    return [
      person,
      inn && `ИНН ${inn}`,
      kbk && `КБК ${kbk}`,
      account.CurrentValue && `счёт *${account.CurrentValue.slice(-4)}`,
      bik.Bank?.Name,
    ]
      .filter(Boolean)
      .join(' · ');
  });
  protected readonly inn = computed(() => this.Model().payee.requisites.getFormValue<string | null>('Inn'));
  /**
   * Among the fields that few payments need, neither a fault nor what an earlier payment had may stay unseen; once open,
   * they stay so.
   */
  protected readonly showDetails = linkedSignal<boolean, boolean>({
    source: () => {
      const { Notify, code, notice, sending } = this.Model();
      const special = [sending.revenueType, !code.IsRequired && code, Notify && notice.enabled];
      return (
        special.some((field) => field && isFilled(field.CurrentValue)) ||
        hasFault([...sending.controls, ...notice.controls])
      );
    },
    computation: (isNeeded, previous) => isNeeded || !!previous?.value,
  });

  private readonly manager = inject(TransferPaymentOrderFormManagerService);

  protected loadPayees(): void {
    this.isLoadingPayees.set(true);
    this.manager
      .refreshPayees(this.Model())
      .pipe(finalize(() => this.isLoadingPayees.set(false)))
      .subscribe();
  }
}

/** The period of a tax, or the document that demands it: the next payment has another. */
function isForOnce({ Tax3, TaxCodeDate, TaxCodeNum }: BudgetPayeeDetails): boolean {
  return [Tax3, TaxCodeDate, TaxCodeNum].some(isFilled);
}

/** "0" stands where there is nothing to say. */
function isFilled(value: unknown): boolean {
  return !!value && value !== '0';
}

function hasFault(fields: readonly ControlModel[]): boolean {
  return fields.some(({ Control }) => Control.state().errors);
}
