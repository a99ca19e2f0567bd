import { Component, computed, input } from '@angular/core';
import { GenericControlComponent } from '@/ui/forms';
import {
  AlertComponent,
  CurrencySignDirective,
  FormGroupComponent,
  ScrollToControlDirective,
  SpinnerComponent,
  UiButtonComponent,
} from '@/ui/kit';
import { ConversionFormModelBase } from './conversion-form-model-base';

/** The form of a purchase or a sale of currency. */
@Component({
  selector: 'vn-conversion-form',
  imports: [
    AlertComponent,
    CurrencySignDirective,
    FormGroupComponent,
    GenericControlComponent,
    ScrollToControlDirective,
    SpinnerComponent,
    UiButtonComponent,
  ],
  templateUrl: './conversion-form.html',
  styles: `
    .amount {
      display: flex;
      flex-wrap: wrap;
      gap: var(--s4) var(--s2);
    }
    .amount > * {
      flex: 1 1 8.5rem;
      min-width: 0;
    }
    .amount > :first-child {
      flex: 100 1 10rem;
    }
    .rate {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: var(--s2);
    }
  `,
})
export class ConversionFormComponent {
  readonly model = input.required<ConversionFormModelBase>();

  /** With all its decimals: rounded, it wouldn't give the sum above it. */
  protected readonly rate = computed(() =>
    this.model().Quote.rate?.toLocaleString('ru-RU', { minimumFractionDigits: 2, maximumFractionDigits: 8 }),
  );
}
