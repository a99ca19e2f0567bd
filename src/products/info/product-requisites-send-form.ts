/*
 * Holds one required email field and the id of the product it belongs to, and converts both from
 * and to the request.
 */
import { AppValidators, FormManagerBase, TextControlModel } from '@/ui/forms';
import type { SendRequisitesDto } from '../lookups/product-lookup-service';

/** The address to which the bank is to send a product's requisites. */
export class ProductRequisitesSendForm extends FormManagerBase<SendRequisitesDto> {
  readonly email = new TextControlModel('Email', '', {
    label: 'Email',
    showLabel: false,
    placeholder: 'E-mail',
    required: true,
    customValidators: [AppValidators.onlyEmailValidator],
  });

  constructor(private productId: string) {
    super();
    // Runs after super() because `email` is assigned only once the base constructor has returned;
    // getControls() would yield undefined before that.
    this.initialize();
  }

  override fromModel(request: SendRequisitesDto): void {
    super.fromModel(request);
    this.productId = request.id;
    this.email.setValue(request.email ?? '');
  }

  override toModel(): SendRequisitesDto {
    const email = this.email.getValue();
    // A falsy address spreads to nothing, so the request then carries the id alone.
    return { id: this.productId, ...(email && { email }) };
  }

  protected override getControls() {
    return [this.email];
  }
}
