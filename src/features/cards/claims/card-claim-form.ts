/*
 * Holds the controls of both claims and copies their values into a `CardClaimModel`. The
 * constructor settles whether the card is to be blocked or unblocked, and that choice decides
 * which controls take part, whether consent is asked for and which fields are copied. `applySetup`
 * must run before the form is used, because it sets the visibility of the consent and initialises
 * the form. The time of the loss is checked against the date beside it, so the two controls depend
 * on each other.
 */
import type { ValidationErrors } from '@angular/forms';
import { isSameDay } from 'date-fns';
import { DateUtils } from '@/core/utilities';
import { DocumentFormModelBase, DocumentSetting, DocumentSettings } from '@/documents';
import {
  AppValidators,
  CheckboxControlModel,
  DateControlModel,
  RadioButtonControlModel,
  RadioButtonItem,
  RadioButtonLayout,
  SelectControlModel,
  SelectItem,
  TextControlModel,
} from '@/ui/forms';
import { ActionButtonModel } from '@/ui/kit';
import { phoneField } from '../phone-field';
import { blockReasons } from './card-claim-documents';
import { CardClaimKind, CardClaimModel } from './card-claim-model';

/** The fields of a claim to block or to unblock a card. */
export class CardClaimFormModel extends DocumentFormModelBase<CardClaimModel> {
  readonly isBlocking = this.DocType === 'request_lock_card_velk';
  /** Where the bank publishes its conditions of blocking. */
  ConditionsUrl = '';

  readonly blockReason = new SelectControlModel(
    'BlockReason',
    null,
    Object.values(blockReasons).map((caption) => new SelectItem(caption, caption)),
    { label: 'Причина блокировки', required: true },
  );
  readonly lossDate = new DateControlModel('LossDate', new Date(), {
    label: 'Дата утраты',
    required: true,
    // A function, so that a form left open past midnight allows the new day.
    maxDate: () => new Date(),
  });
  /**
   * Declared after `lossDate`, which its validator reads through `checkPast`. The pattern wants
   * two digits for the hour, and the comparison of times as text relies on that.
   */
  readonly lossTime = new TextControlModel('LossTime', '', {
    label: 'Время утраты',
    required: true,
    placeholder: '00:00',
    inputMode: 'numeric',
    vnMask: { mask: '99:99', unMask: false },
    regexp: /^([01]\d|2[0-3]):[0-5]\d$/,
    customValidators: [({ value }) => this.checkPast(`${value}`)],
  });
  readonly description = new TextControlModel('Description', '', {
    label: 'Место и обстоятельство утраты',
    required: true,
  });
  readonly phone = phoneField('Phone', 'Номер телефона клиента/держателя карты');
  readonly unblockReason = new RadioButtonControlModel(
    'UnblockReason',
    null,
    [
      new RadioButtonItem('Неверный ввод ПИН-кода', '1'),
      new RadioButtonItem('Разблокировка ранее заблокированной карты', '2'),
    ],
    { label: 'Причина блокировки', required: true, type: RadioButtonLayout.Column },
  );
  readonly isAgree = new CheckboxControlModel('IsAgree', false, {
    customValidators: [AppValidators.checkForTrue()],
  });

  constructor(
    kind: CardClaimKind,
    readonly cardId: string,
  ) {
    super(kind, 'qorsaul', () => new CardClaimModel(kind));
    this.ButtonModels = [
      new ActionButtonModel('save_and_sign', 'Отправить', 2),
      new ActionButtonModel('only_save', 'Сохранить без подписания', 1),
    ];
  }

  /** Unblocking always asks for consent, blocking only where the bank wants it. */
  applySetup(setup: readonly DocumentSetting[]): this {
    // Call this once for a form, as each call adds another subscription to the date.
    const url = `${setup.find(({ name }) => name === 'AGREE_RULES/URL')?.value ?? ''}`.trim();
    // The page puts this into a link, so anything but an http or https address is dropped and the
    // consent is then worded without a link.
    this.ConditionsUrl = this.isBlocking && /^https?:\/\//i.test(url) ? url : '';
    this.isAgree.Visible = !this.isBlocking || new DocumentSettings(setup).AgreeRulesEnabled;
    this.initialize();
    // A control validates itself again when its own value changes, not when a neighbour's does.
    // Without this, 07:05 entered for yesterday would stay valid at 07:04 after the date is moved
    // to today.
    this.lossDate.ValueChanges.subscribe(() => this.lossTime.Control.updateValueAndValidity());
    return this;
  }

  protected override getControls() {
    return this.isBlocking
      ? [this.blockReason, this.lossDate, this.lossTime, this.description, this.phone, this.isAgree]
      : [this.unblockReason, this.isAgree];
  }

  protected override updateModel(claim: CardClaimModel): void {
    claim.AccId = this.cardId;
    // A consent that wasn't shown is left undefined and not sent as a refusal.
    claim.AgreeRules = this.isAgree.Visible ? this.isAgree.getValue() : undefined;
    if (!this.isBlocking) {
      claim.UnblockReason = this.unblockReason.getValue() ?? undefined;
      return;
    }
    // The caption itself is the value of the item, and `CardLockClaimDocument` recognises it when
    // the claim is read back.
    claim.Reason = this.blockReason.getValue() as string;
    claim.LossDate = this.lossDate.getValue() ?? undefined;
    claim.LossTime = this.lossTime.getValue() ?? undefined;
    claim.Description = this.description.getValue() ?? undefined;
    claim.Phone = this.phone.getValue() ?? undefined;
  }

  /** A card can't have been lost later today. */
  private checkPast(time: string): ValidationErrors | null {
    // An empty date counts as 1970, so it raises no error here. Both times are zero-padded text
    // and compare in order: at 07:04 the time '07:05' is refused and '07:04' is taken.
    const isToday = isSameDay(this.lossDate.getValue() ?? 0, new Date());
    return isToday && time > DateUtils.toTime(new Date())
      ? { time: { message: 'Это время ещё не наступило' } }
      : null;
  }
}
