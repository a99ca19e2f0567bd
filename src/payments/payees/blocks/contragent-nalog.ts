import { Component, input } from '@angular/core';
import { ControlMessagesComponent, GenericControlComponent } from '@/ui/forms';
import { ScrollToControlDirective } from '@/ui/kit';
import { TaxRequisitesForm } from '../forms/tax-requisites-form';
import { ContragentUlComponent } from './contragent-ul';

/** The tax office, or another part of the budget, as the payee, and what is paid. */
@Component({
  selector: 'vn-contragent-nalog',
  imports: [
    ContragentUlComponent,
    ControlMessagesComponent,
    GenericControlComponent,
    ScrollToControlDirective,
  ],
  templateUrl: './contragent-nalog.html',
  styleUrl: './contragent-nalog.css',
  host: { class: 'stack' },
})
export class ContragentNalogComponent {
  readonly Model = input.required<TaxRequisitesForm>();

  // The three parts of the period stand in one row under one caption, and their messages below it.
  protected readonly unit = { placeholder: '—', showMessage: false };
  protected readonly month = { placeholder: 'ММ', hint: '', showLabel: false, showMessage: false };
  protected readonly year = { ...this.month, placeholder: 'ГГГГ' };
}
