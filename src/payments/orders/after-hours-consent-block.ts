import { Component, input } from '@angular/core';
import { SettingsRegistry } from '@/core/settings';
import { GenericControlComponent } from '@/ui/forms';
import type { AfterHoursConsentControlModel } from './after-hours-consent';

/** Asks for the consent to a payment after the bank's hours, and leads to its price. */
@Component({
  selector: 'vn-after-hours-consent',
  imports: [GenericControlComponent],
  template: `
    <generic-control [model]="model()" />
    @if (tariffs) {
      <a target="_blank" rel="noopener" [href]="tariffs">Тарифы</a>
    }
  `,
  styles: `
    a {
      width: fit-content;
      line-height: 44px;
    }
  `,
  host: { class: 'card card_pad stack stack_close' },
})
export class AfterHoursConsentComponent {
  readonly model = input.required<AfterHoursConsentControlModel>();

  protected readonly tariffs = SettingsRegistry.Instance.Links.paymentTarifs;
}
