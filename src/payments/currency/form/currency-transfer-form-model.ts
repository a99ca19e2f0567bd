import { signal } from '@angular/core';
import { FormArray } from '@angular/forms';
import { debounceTime } from 'rxjs';
import { CurrencyCodes } from '@/core/utilities';
import { TransferFormModel } from '@/documents';
import type { DocumentSettings, TransferSetup } from '@/documents';
import type { ProductBaseModel, ProductDepositModel, ProductSelectItem } from '@/products';
import {
  AmountControlModel,
  AutocompleteControlModel,
  CheckboxControlModel,
  PhoneControlModel,
  SelectControlModel,
  SelectItem,
  TextAreaControlModel,
  TextControlModel,
} from '@/ui/forms';
import type { ControlModel } from '@/ui/forms';
import type { DictionaryItem } from '@/user';
import { BeneficiaryModel, CurrencyTransferModel, UniqueContractNumberModel } from '../document';
import { BankFields } from './bank-fields';
import { BeneficiaryFields, BeneficiarySetup, russiaCode } from './beneficiary-fields';
import { ChargesFields, markGuarantee } from './charges-fields';
import { depositLimits } from '../../orders/deposit-limits';
import { inLatin } from './field-rules';
import { createSampleTransfer } from './sample-transfer';
import { UniqueContractFormModel } from './unique-contract-form-model';

export interface CurrencyTransferOptions {
  /** A tap on the first heading fills the form. */
  readonly testMode?: boolean;
  /** False: the form neither asks for the payer's name and address nor sends them. */
  readonly requiredPayer?: boolean;
  /** False: the form neither asks for the account that pays for currency control nor sends it. */
  readonly requiredComissionAccNumber?: boolean;
  readonly requiredToggleSwift?: boolean;
  readonly requiredUrgenttype?: boolean;
}

export interface CurrencyTransferSetup extends TransferSetup, BeneficiarySetup {
  readonly docSettings: DocumentSettings;
  readonly chargeProducts: readonly ProductBaseModel[];
  readonly urgentTypes: readonly DictionaryItem[];
  readonly commissionTypes: readonly DictionaryItem[];
  readonly operCodeItem: readonly DictionaryItem[];
  /** The deposit that the transfer adds to. */
  readonly deposit?: ProductDepositModel;
}

const rubleCode = '643';
const transferCurrencies = [rubleCode, '840', '978'];
/** The currency operation of adding to one's own deposit. */
const depositOperation = '80150';
/** Milliseconds after the last change of the name until a saved beneficiary is looked for. */
const namePause = 500;

/** The form of a transfer abroad. What it doesn't need at the moment is disabled, and isn't drawn. */
export class CurrencyTransferFormModel extends TransferFormModel<CurrencyTransferModel> {
  override NeedRefreshButtons = false;
  override StrictMaxAmount = false;

  readonly banks = new BankFields();
  readonly charges = new ChargesFields();
  /** Exists from `initialize` on. */
  beneficiary!: BeneficiaryFields;

  readonly payerName = new TextControlModel(
    'FullName',
    '',
    inLatin('Международное наименование плательщика'),
  );
  readonly payerAddress = new TextControlModel('Address', '', inLatin('Международный адрес плательщика'));
  readonly urgency = new SelectControlModel('Urgenttype', null, [], { label: 'Режим исполнения' });

  /** When ticked, `amount` in `currency` takes the place of `payAmount`. */
  readonly isMultiCurr = new CheckboxControlModel('IsMultiCurr', false, { label: 'Мультивалютный перевод' });
  readonly currency = new SelectControlModel('CurrCode', rubleCode, transferCurrencies.map(toCurrencyItem), {
    label: 'Валюта перевода',
  });
  readonly payAmount = new AmountControlModel('PayAmount', null, {
    label: 'Сумма списания',
    required: true,
    minValue: 0.01,
  });

  readonly purpose = new TextAreaControlModel('Description', '', inLatin('Назначение платежа'));
  readonly note = new TextAreaControlModel('AdditionalInfo', '', inLatin('Комментарий к переводу', false));
  readonly employee = new TextControlModel('EmployeeFio', '', inLatin('ФИО ответственного лица'));
  readonly employeePhone = new PhoneControlModel('EmployeePhone', '', {
    label: 'Телефон ответственного лица',
    required: true,
  });

  /** Until when the bank speeds up a transfer in the account's currency. */
  readonly AdviceTime = signal('');

  private readonly contracts = signal<readonly UniqueContractFormModel[]>([]);
  private setup!: CurrencyTransferSetup;
  private appliedBeneficiary?: BeneficiaryModel;

  constructor(readonly options: CurrencyTransferOptions = {}) {
    super('doc_platpor_curr', 'qorsaul_curr', () => new CurrencyTransferModel());
    this.account.replaceOptions({ label: 'Счёт списания' });
    this.urgency.replaceOptions({ required: options.requiredUrgenttype ?? true });
    this.banks.searchMode.replaceOptions({ required: options.requiredToggleSwift ?? true });
    this.charges.controlAccount.setEnableState(options.requiredComissionAccNumber ?? true);
    this.payerName.setEnableState(options.requiredPayer ?? true);
    this.payerAddress.setEnableState(options.requiredPayer ?? true);

    this.isMultiCurr.ValueChanges.subscribe((isOn) => this.switchAmounts(isOn));
    this.currency.ValueChanges.subscribe(() => this.showCurrency());
    this.charges.kind.ValueChanges.subscribe((kind) =>
      this.note.prefill(markGuarantee(this.note.CurrentValue ?? '', kind)),
    );
    this.switchAmounts(false);
    this.showCurrency();
  }

  get ContractNumberFormList(): readonly UniqueContractFormModel[] {
    return this.contracts();
  }

  get Advice(): string {
    const time = this.AdviceTime();
    return (
      time && `Для ускоренного перевода в данной валюте платёж должен быть отправлен в банк до ${time} (МСК)`
    );
  }

  /** The bank kept back a list that the form chooses from. */
  get LacksDictionaries(): boolean {
    const { commissionTypes, countries, operCodeItem, urgentTypes } = this.setup;
    return [commissionTypes, countries, operCodeItem, urgentTypes].some((list) => !list.length);
  }

  override initialize(setup: CurrencyTransferSetup): void {
    this.setup = setup;
    this.beneficiary = new BeneficiaryFields(setup);
    this.charges.offer(setup.commissionTypes, setup.chargeProducts);
    this.urgency.ListItems = setup.urgentTypes.map(({ Code, Caption }) => new SelectItem(Code, Caption));
    this.urgency.setSilently(this.urgency.ListItems.at(0));
    this.payerName.setValue(setup.organizationInfo.IntName);
    this.payerAddress.setValue(setup.organizationInfo.IntAddress);
    super.initialize(setup);
    this.setContracts([new UniqueContractNumberModel()]);
    this.setButtonModel(['save_and_sign', 'only_save']);
    if (setup.beneficiaries) {
      this.followSavedBeneficiaries(setup.beneficiaries);
    }
    if (setup.deposit) {
      this.replenish(setup.deposit);
    }
  }

  /** `untouched`: the fields show no messages yet. */
  override fromModel(transfer: CurrencyTransferModel, untouched = false): void {
    this.isMultiCurr.setValue(transfer.IsMultiCurr);
    super.fromModel(transfer);
    if (transfer.IsMultiCurr) {
      this.setCurrency(transfer.CurrCode ?? rubleCode);
    } else {
      this.payAmount.setValue(transfer.PayAmount || null);
    }
    this.beneficiary.fill(transfer);
    this.banks.fill(transfer);
    this.purpose.setValue(transfer.Description);
    this.note.setValue(transfer.AdditionalInfo);
    this.charges.fill(transfer);
    this.urgency.setValue(this.urgency.ListItems.find(({ Value }) => Value === transfer.Urgenttype));
    this.employee.setValue(transfer.EmployeeFio);
    this.employeePhone.setValue(transfer.EmployeePhone);
    this.setFormCheckValue('FullName', transfer.FullName);
    this.setFormCheckValue('Address', transfer.Address);
    if (transfer.UniqueContractNumberList.length) {
      this.setContracts(transfer.UniqueContractNumberList);
    }
    if (untouched) {
      this.Form.markAsUntouched();
    } else {
      this.markAsTouched();
    }
    this.checkValid();
  }

  /** Fills in the requisites of a saved beneficiary; without one it empties them. */
  setBeneficiary(saved?: BeneficiaryModel, keepName = false): void {
    this.appliedBeneficiary = saved;
    if (!keepName) {
      this.beneficiary.name.prefill(saved?.Fullname);
    }
    this.beneficiary.setAddress(saved?.CountryCode, saved?.Place, saved?.Address);
    this.banks.setBank(saved?.Iban, saved?.BankSwift);
  }

  setContractDpNum(number: string): void {
    this.ContractNumberFormList[0].setContractDpNum(number);
  }

  setTestData(): void {
    if (this.options.testMode) {
      this.fromModel(createSampleTransfer(this.SrcProducts.at(0)?.Id), true);
    }
  }

  protected override getControls(): ControlModel[] {
    return [
      ...this.beneficiary.controls,
      ...this.banks.controls,
      this.account,
      this.payerName,
      this.payerAddress,
      this.urgency,
      this.isMultiCurr,
      this.amount,
      this.currency,
      this.payAmount,
      this.purpose,
      this.note,
      ...this.charges.controls,
      this.employee,
      this.employeePhone,
    ];
  }

  protected override updateModel(transfer: CurrencyTransferModel): void {
    const textOf = (field: ControlModel) =>
      field.Disabled ? undefined : ((field.CurrentValue ?? '') as string);
    transfer.DocDate = this.DocDate ?? new Date();
    transfer.AccId = this.SrcProduct?.Id;
    transfer.FullName = textOf(this.payerName);
    transfer.Address = textOf(this.payerAddress);
    transfer.Urgenttype = textOf(this.urgency);
    transfer.IsMultiCurr = this.isMultiCurr.CurrentValue;
    transfer.PayAmount = this.payAmount.CurrentValue;
    transfer.Amount = transfer.IsMultiCurr ? this.amount.CurrentValue : transfer.PayAmount;
    transfer.CorrAccCurr = this.SrcProduct?.CurrencyCode;
    transfer.CurrCode = transfer.IsMultiCurr ? textOf(this.currency) : transfer.CorrAccCurr;
    transfer.CurrCodeIso = transfer.IsMultiCurr ? this.amount.Currency : this.SrcProduct?.Currency;
    transfer.Description = textOf(this.purpose);
    transfer.AdditionalInfo = textOf(this.note);
    transfer.EmployeeFio = textOf(this.employee);
    transfer.EmployeePhone = textOf(this.employeePhone);
    transfer.UniqueContractNumberList = this.ContractNumberFormList.flatMap((form) => form.toModel() ?? []);
    this.beneficiary.write(transfer);
    this.banks.write(transfer);
    this.charges.write(transfer);
  }

  protected override get paidAmount(): AmountControlModel {
    return this.payAmount;
  }

  protected override setProductAmount(product: ProductSelectItem): void {
    this.payAmount.setProduct(product, this.StrictMaxAmount);
    this.charges.setPayerCurrency(product.Currency);
  }

  private switchAmounts(isMultiCurr: boolean): void {
    this.amount.resetValue();
    this.payAmount.resetValue();
    this.amount.setEnableState(isMultiCurr);
    this.payAmount.setEnableState(!isMultiCurr);
    this.charges.setMultiCurr(isMultiCurr);
  }

  /** A transfer that was made elsewhere may be in a currency that this form doesn't offer. */
  private setCurrency(code: string): void {
    this.currency.ListItems = [...new Set([...transferCurrencies, code])].map(toCurrencyItem);
    this.currency.setValue(code);
  }

  private showCurrency(): void {
    this.amount.setCurrency(CurrencyCodes.BaseCode[this.currency.CurrentValue as string]);
  }

  /** The contracts' fields count among the form's own: a fault in one of them holds the transfer back. */
  private setContracts(contracts: readonly UniqueContractNumberModel[]): void {
    const { operCodeItem, docSettings } = this.setup;
    const forms = contracts.map((contract) => {
      const form = new UniqueContractFormModel(operCodeItem, docSettings.OperCodesDateControl);
      form.fromModel(contract);
      form.Form.markAsUntouched();
      return form;
    });
    this.contracts.set(forms);
    this.Form.setControl('Contracts', new FormArray(forms.map(({ Form }) => Form)));
  }

  private followSavedBeneficiaries(saved: readonly BeneficiaryModel[]): void {
    const { name } = this.beneficiary;
    if (name instanceof AutocompleteControlModel) {
      name.onSelectItem.subscribe(({ RelatedData }) =>
        this.setBeneficiary(RelatedData as BeneficiaryModel, true),
      );
    }
    name.ValueChanges.pipe(debounceTime(namePause)).subscribe((typed) => {
      // Several can have one name: the chosen one stays.
      const found = [this.appliedBeneficiary, ...saved].find((one) => one?.Fullname === typed);
      // A document keeps the requisites that it was saved with.
      const isOfDocument = !this.appliedBeneficiary && typed === this.modelBaseValue?.CorrFullname;
      if (found?.Id !== this.appliedBeneficiary?.Id && !isOfDocument) {
        this.setBeneficiary(found, true);
      }
    });
  }

  private replenish(deposit: ProductDepositModel): void {
    const account = this.SrcProducts.find(({ Currency }) => Currency === deposit.Currency);
    this.account.prefill(account);
    this.payAmount.replaceOptions(depositLimits(deposit));
    this.beneficiary.name.setValue(this.setup.organizationInfo.IntName);
    this.beneficiary.setAddress(russiaCode);
    this.banks.isOurBank.setValue(true);
    this.banks.setBank(deposit.Number);
    this.purpose.setValue('Popolnenie depozita');
    this.charges.kind.setValue('OUR');
    if (this.setup.operCodeItem.some(({ Code }) => Code === depositOperation)) {
      this.ContractNumberFormList.forEach(({ operation }) => operation.setValue(depositOperation));
    }
  }
}

function toCurrencyItem(code: string): SelectItem {
  return new SelectItem(code, CurrencyCodes.BaseCode[code] ?? code);
}
