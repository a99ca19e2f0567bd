import { Component, input } from '@angular/core';
import { GenericControlComponent } from '@/ui/forms';
import { ScrollToControlDirective } from '@/ui/kit';
import { TaxRequisitesForm } from '../forms/tax-requisites-form';
import { ContragentUlComponent } from './contragent-ul';

/** The tax office, or another part of the budget, as the payee, and what is paid. */
@Component({
  selector: 'vn-contragent-nalog',
  imports: [ContragentUlComponent, GenericControlComponent, ScrollToControlDirective],
  templateUrl: './contragent-nalog.html',
  styleUrl: './contragent-nalog.css',
  host: { class: 'stack' },
})
export class ContragentNalogComponent {
  readonly Model = input.required<TaxRequisitesForm>();
}
