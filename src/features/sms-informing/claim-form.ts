import { signal } from '@angular/core';
import { FormArray } from '@angular/forms';
import { AccountModel, AccountSubType, ProductSelectItem } from '@/products';
import { SmsInformOperation, createInformPhoneControl, maxInformPhones, normalizePhone } from '@/requests';
import {
  CheckboxControlModel,
  FormManagerBase,
  SelectProductControlModel,
  TextControlModel,
} from '@/ui/forms';
import type { SmsInformClaimModel } from './claim';

type AccountChoice = SelectProductControlModel<ProductSelectItem<AccountModel>>;

/** Asks to connect SMS informing: about which account, to which phones, and which account pays. */
export class SmsInformClaimForm extends FormManagerBase {
  readonly account: AccountChoice;
  readonly feeAccount: AccountChoice;
  /** Shown only where there is a choice and the informed account can pay for itself. */
  readonly paysItself = new CheckboxControlModel('isUseCurrentAccountNumber', true);

  private readonly phones = signal<readonly TextControlModel[]>([]);
  readonly PhoneControls = this.phones.asReadonly();

  /** With `account` there is no other to choose. */
  constructor(accounts: readonly AccountModel[], account?: AccountModel) {
    super();
    const offered = account ? [account] : accounts.filter(({ SmsInformCheck }) => SmsInformCheck);
    this.account = createChoice('AccNumber', 'Номер расчетного счета', offered);
    this.feeAccount = createChoice(
      'AccComission',
      'Счет списания комиссии',
      accounts.filter(canPayFee),
      account,
    );
    this.initialize();
    this.paysItself.ValueChanges.subscribe((isTicked) => (this.feeAccount.Visible = !isTicked));
    this.account.ValueChanges.subscribe(() => this.offerOwnAccount());
    this.offerOwnAccount();
    this.addPhoneControl();
  }

  get canAddPhone(): boolean {
    return this.phones().length < maxInformPhones;
  }

  addPhoneControl(): void {
    this.setPhones([...this.phones(), createInformPhoneControl(`Phone_${this.phones().length + 1}`)]);
  }

  removePhoneControl(index: number): void {
    this.setPhones(this.phones().filter((_phone, place) => place !== index));
  }

  override toModel(): SmsInformClaimModel {
    const payer = this.paysItself.getValue() ? this.account : this.feeAccount;
    return {
      Operation: SmsInformOperation.ADD,
      Account: this.account.CurrentValue?.Number ?? '',
      AccComission: payer.CurrentValue?.Number ?? '',
      PhoneNew: this.phones().map((phone) => normalizePhone(phone.getValue())),
    };
  }

  protected override getControls() {
    return [this.account, this.feeAccount, this.paysItself];
  }

  private offerOwnAccount(): void {
    const chosen = this.account.CurrentValue;
    const payers = this.feeAccount.ListItems;
    const isOffered = payers.length > 1 && payers.some(({ Id }) => Id === chosen?.Id);
    const label = `Списание комиссии с текущего расч. счёта ${chosen?.DisplayFormatNumber ?? ''}`;
    this.paysItself.replaceOptions({ label });
    this.paysItself.Visible = isOffered;
    this.paysItself.setValue(isOffered);
  }

  private setPhones(phones: readonly TextControlModel[]): void {
    this.phones.set(phones);
    this.Form.setControl('Phones', new FormArray(phones.map(({ Control }) => Control)));
    this.checkValid();
  }
}

function canPayFee({ SubType, CurrencyCode }: AccountModel): boolean {
  const isForPayments = SubType === AccountSubType.Operating || SubType === AccountSubType.Purchase;
  return isForPayments && ['810', '643'].includes(CurrencyCode);
}

function createChoice(
  name: string,
  label: string,
  accounts: readonly AccountModel[],
  wanted?: AccountModel,
): AccountChoice {
  const items = ProductSelectItem.prepareBaseData(accounts);
  const chosen = items.find(({ Id }) => Id === wanted?.Id) ?? items.at(0);
  return new SelectProductControlModel(name, chosen, items, {
    label,
    required: true,
    placeholder: 'Выберите счёт',
  });
}
