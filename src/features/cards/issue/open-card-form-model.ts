import { signal } from '@angular/core';
import { Subject } from 'rxjs';
import type { ConfirmationRequisites } from '@/documents';
import { AccountModel, ProductSelectItem } from '@/products';
import {
  AmountControlModel,
  AutocompleteControlModel,
  CheckboxControlModel,
  FormManagerBase,
  SelectItem,
  SelectProductControlModel,
  TextControlModel,
} from '@/ui/forms';
import type { CardProduct } from './card-product';

/** By the bank's keys. */
export type OpenCardRequest = Record<string, unknown>;

/** What the bank wants said of every virtual card: the kind of its limit and the name on it. */
const virtualCard = { limitCode: 9921, cardSign: 'Merrowby' };

/** The request for a plastic or a virtual card. Each of the issue steps shows a piece of it. */
export class OpenCardFormModel extends FormManagerBase<OpenCardRequest> {
  readonly Submitted = new Subject<OpenCardRequest>();
  readonly ChangeType = new Subject<void>();

  readonly urgent = new CheckboxControlModel('Urgent', false, { label: 'Срочный выпуск' });
  readonly secretWord = new TextControlModel('SecretWord', '', {
    label: 'Кодовое слово',
    showLabel: false,
    required: true,
    maxLength: 30,
    autocomplete: 'off',
  });
  readonly agreeRules = new CheckboxControlModel('AgreeRules', false, {
    label: 'Я ознакомлен и согласен с условиями публичной оферты',
    errorTitle: 'Согласие',
    required: true,
    requiredTrue: true,
  });
  readonly branch = new AutocompleteControlModel<SelectItem | null>('GiveBranchCode', null, [], {
    label: 'Отделение банка',
    showLabel: false,
    placeholder: 'Начните вводить название отделения',
    required: true,
    allowInput: false,
    showTextInsteadRawValue: true,
    resultValue: 'object',
  });
  readonly account = new SelectProductControlModel<ProductSelectItem<AccountModel>>(
    'ProductNumber',
    null,
    [],
    {
      required: true,
      customValidators: [
        ({ value }) => (value ? null : { product: { message: 'Необходимо выбрать продукт' } }),
      ],
    },
  );
  readonly limitAmount = new AmountControlModel('LimitAmount', 0, {
    label: 'Лимит по карте',
    currency: 'RUR',
    minValue: 0,
    maxValue: 999_999_999,
  });

  private readonly isVirtual = signal(false);

  constructor(
    /** The program of the card. */
    public ProgCard: CardProduct | undefined,
    accounts: readonly AccountModel[] = [],
    /** The card is added to one that the account has. */
    readonly AdditCard = false,
  ) {
    super(() => ({}));
    this.account.ListItems = ProductSelectItem.prepareBaseData(accounts);
    this.account.prefill(this.account.ListItems.at(0));
    this.initialize();
  }

  get Virtual(): boolean {
    return this.isVirtual();
  }

  /** What the issue costs. */
  get TotalCommission(): number {
    const { OpenAmount = 0, UrgentAmount = 0 } = this.ProgCard ?? {};
    return OpenAmount + (this.urgent.getValue() ? UrgentAmount : 0);
  }

  get selectedProduct(): ProductSelectItem<AccountModel> | null {
    return this.account.CurrentValue;
  }

  /** The branches that hand cards out, each with its code as its value. */
  get BankItems(): readonly SelectItem[] {
    return this.branch.items;
  }

  set BankItems(items: readonly SelectItem[] | undefined) {
    this.branch.items = items ?? [];
  }

  /** A virtual card needs no branch. */
  changeType(isVirtual: boolean): void {
    this.isVirtual.set(isVirtual);
    this.branch.replaceOptions({ required: !isVirtual });
    this.checkValid();
    this.ChangeType.next();
  }

  /** Chooses the account with this id, if it is offered. */
  setProduct(id: string): void {
    if (this.account.ListItems.some(({ Id }) => Id === id)) {
      this.account.setValue(id);
    }
  }

  /** Hands the request to `Submitted`, or shows what is missing. */
  submit(): void {
    if (this.checkValid()) {
      this.Submitted.next(this.toModel()!);
    } else {
      this.markAsTouched();
    }
  }

  toRequisites(): ConfirmationRequisites {
    return { Title: 'Открытие карты' };
  }

  protected override getControls() {
    return [this.urgent, this.secretWord, this.agreeRules, this.branch, this.account, this.limitAmount];
  }

  protected override updateModel(request: OpenCardRequest): void {
    const { Id: id, Number: number } = this.selectedProduct ?? {};
    Object.assign(request, {
      progCardId: this.ProgCard?.Id ?? null,
      ...(!this.AdditCard && { urgent: this.urgent.getValue() }),
      secretWord: this.secretWord.getValue(),
      agreeRules: this.Virtual ? 1 : this.agreeRules.getValue(),
      giveBranchCode: this.branch.getValue()?.Value ?? null,
      accId: id,
      ...(this.Virtual
        ? { corrAccId: id, limitAmount: this.limitAmount.getValue(), ...virtualCard }
        : { maincardAccNumber: number, accNumber: number }),
    });
  }
}
