import type { CardModel } from '@/products';
import {
  CheckboxControlModel,
  FormManagerBase,
  RadioButtonControlModel,
  RadioButtonItem,
  RadioButtonLayout,
  TextControlModel,
} from '@/ui/forms';
import { CardLockReason, CardLockRequest } from './card-lock-models';

/** Why a card is to be blocked at once, or unblocked. The first is chosen from the bank's reasons, the second typed. */
export class CardLockFormModel extends FormManagerBase<CardLockRequest> {
  readonly description = new TextControlModel('Description', '');
  readonly agreeRules = new CheckboxControlModel('AgreeRules', false, {
    label: 'Согласен с правилами',
    required: true,
    customValidators: [
      ({ value }) => (value ? null : { required: { message: 'Необходимо принять правила' } }),
    ],
  });
  readonly reason = new RadioButtonControlModel<string>('Reason', null, [], {
    label: 'Причина блокировки',
    showLabel: false,
    type: RadioButtonLayout.Column,
  });

  constructor(
    card: Pick<CardModel, 'Id'>,
    readonly ToBlock: boolean,
    reasons: readonly CardLockReason[] = [],
  ) {
    super(() => new CardLockRequest(card.Id, ToBlock));
    this.description.replaceOptions({
      label: ToBlock ? 'Причина блокировки' : 'Причина снятия блокировки',
      showLabel: false,
      required: !ToBlock,
    });
    this.reason.replaceOptions({ required: ToBlock });
    this.CardLockReasons = reasons;
    this.reason.ValueChanges.subscribe((code) =>
      this.description.setValue(this.reason.Items.find(({ Model }) => Model === code)?.Label ?? ''),
    );
    this.initialize();
  }

  /** The reasons may be set after the form is made. */
  set CardLockReasons(reasons: readonly CardLockReason[]) {
    this.reason.Items = reasons.map(({ Caption, Code }) => new RadioButtonItem(Caption, Code));
  }

  protected override getControls() {
    return [this.description, this.agreeRules, this.reason];
  }

  protected override updateModel(request: CardLockRequest): void {
    request.AgreeRules = this.agreeRules.getValue();
    request.Description = this.description.getValue() ?? '';
    request.Reason = this.reason.getValue() ?? '';
  }
}
