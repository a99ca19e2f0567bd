import { Component, booleanAttribute, computed, input, output, untracked } from '@angular/core';
import { TextControlComponent } from '@/ui/forms';
import { UiButtonComponent } from '@/ui/kit';
import type { SendRequisitesDto } from '../lookups/product-lookup-service';
import { ProductRequisitesSendForm } from './product-requisites-send-form';

/** Asks where to send a product's requisites. Its parent sends them, with `sendRequisitesEmail`. */
@Component({
  selector: 'vn-product-info-send',
  imports: [TextControlComponent, UiButtonComponent],
  template: `
    <form class="stack" (submit)="$event.preventDefault(); submit()">
      <p>Укажите e-mail, на который будут высланы реквизиты.</p>
      <text-control [model]="form().email" />
      <vn-ui-button [form]="form()" [loading]="loading()" (onClick)="submit()"
        >Отправить реквизиты</vn-ui-button
      >
    </form>
  `,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class ProductInfoSendComponent {
  readonly productId = input.required<string>();
  /** The requisites are being sent. */
  readonly loading = input(false, { transform: booleanAttribute });
  readonly submitRequisites = output<SendRequisitesDto>();

  protected readonly form = computed(() => {
    const id = this.productId();
    return untracked(() => new ProductRequisitesSendForm(id));
  });

  protected submit(): void {
    const form = this.form();
    if (!form.checkValid()) {
      form.markAsTouched();
    } else if (!this.loading()) {
      this.submitRequisites.emit(form.toModel());
    }
  }
}
