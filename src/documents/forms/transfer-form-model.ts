import { signal } from '@angular/core';
import { DocumentEndpoints } from '@/core/settings';
import { ProductBaseModel, ProductSelectItem, ProductType } from '@/products';
import {
  AmountControlModel,
  CheckboxControlModel,
  ControlModel,
  FormOptions,
  SelectProductControlModel,
} from '@/ui/forms/basic';
import { InfoRowModel, OperationDetailRowKind } from '@/ui/kit';
import { ConfirmationRequisites } from '../abstract/abstract-confirmation-manager';
import { PaymentTemplate } from '../abstract/template-service-base';
import { DocModule } from '../kinds/doc-module';
import { DocumentType } from '../kinds/document-type';
import { toNewDocument } from '../models/document-model-base';
import { MoneyDocumentModel } from '../models/money-document-model';
import { RateResult } from '../service/calculations';
import { CreateTemplateCheckboxForm } from '../templates/create-template-checkbox-form';
import { DocumentFormModelBase } from './document-form-model-base';
import { TransferCommission } from './transfer-commission';

/** What the form of a transfer is made with. Kinds add what they need besides. */
export interface TransferSetup extends FormOptions {
  /** The products that can pay. */
  readonly products: readonly ProductBaseModel[];
  /** The own products that can be paid. */
  readonly corrProducts?: readonly ProductBaseModel[];
}

/** What the user reads of a transfer before confirming it. */
export interface TransferRequisites extends ConfirmationRequisites {
  readonly Commission?: number;
  readonly SrcAcc?: ProductSelectItem;
  readonly BankBik?: string;
  readonly CorrAccNumber?: string;
  readonly CorrCardNumber?: string;
}

/** The form of a document that moves money: from which account, how much, and whether to keep it as a template. */
export class TransferFormModel<
  Model extends MoneyDocumentModel = MoneyDocumentModel,
> extends DocumentFormModelBase<Model> {
  override NeedRefreshButtons = true;

  /** The account that the money is taken from. */
  readonly account = new SelectProductControlModel<ProductSelectItem>('AccId', null, [], {
    required: true,
    label: 'Откуда списать',
    placeholder: 'Выберите счёт',
  });
  readonly amount = new AmountControlModel('Amount', null, {
    required: true,
    minValue: 0.01,
    label: 'Сумма перевода',
    inputMode: 'decimal',
  });
  /** Hidden where the bank takes the consent for granted. */
  readonly agreement = new CheckboxControlModel(
    'AgreeRules',
    DocumentEndpoints.Instance.DocumentOptions.TransferAgreeRulesValue,
    { label: 'Согласен с условиями', required: true, requiredTrue: true },
  );
  readonly createAnother = new CheckboxControlModel('CreateAnother', false, { label: 'Создать ещё' });
  readonly commission = new TransferCommission();

  /** The products that can pay, as the field offers them and as they came. */
  SrcProducts: readonly ProductSelectItem[] = [];
  SrcProductsBase: readonly ProductBaseModel[] = [];
  /** The amount may not be more than the paying product has. */
  StrictMaxAmount = true;
  /** The buttons wait until the user agrees with the conditions. */
  AgreeRulesEnabled = false;
  /** What the bank last said the amount comes to. */
  Rate?: RateResult;
  /** Today, unless the form says otherwise. */
  DocDate?: Date;
  /** The template that the payment came from, or that was made with it. */
  TemplateId?: string;
  /** The template that the form was filled from. */
  TemplateModel?: PaymentTemplate;
  readonly TemplateForm = new CreateTemplateCheckboxForm();

  /** `typeFilter` lets no deposit and no credit pass. */
  protected ignoreDepositsAndCredits = false;

  private readonly isPayAmountWrong = signal(false);
  private firstValues = new Map<ControlModel, unknown>();

  constructor(kind: DocumentType, module: DocModule, createModel: () => Model) {
    super(kind, module, createModel);
    this.agreement.Visible = !this.agreement.CurrentValue;
    this.setButtonModel(['sign_and_send']);
  }

  /** The product that pays. */
  get SrcProduct(): ProductSelectItem | undefined {
    return this.account.CurrentValue ?? undefined;
  }

  get Commission(): number | undefined {
    return this.commission.state().amount;
  }

  get CommissionInfo(): string | undefined {
    return this.commission.state().info;
  }

  get LoadingComission(): boolean {
    return !!this.commission.state().isPending;
  }

  get CommissionError(): boolean {
    return !!this.CommissionErrorText;
  }

  get CommissionErrorText(): string {
    return this.commission.state().errorText ?? '';
  }

  /** A kind finds the amount wrong; the next change of the form takes that back. */
  get PayAmountError(): boolean {
    return this.isPayAmountWrong();
  }

  set PayAmountError(isWrong: boolean) {
    this.isPayAmountWrong.set(isWrong);
  }

  override get SubmitButtonEnabled(): boolean {
    const isAgreed = !this.AgreeRulesEnabled || this.agreement.CurrentValue;
    return isAgreed && !this.LoadingComission && !this.Loading && !this.PayAmountError;
  }

  override initialize({ products, ...options }: TransferSetup): void {
    this.SrcProductsBase = products;
    this.SrcProducts = ProductSelectItem.prepareBaseData(products);
    this.account.ListItems = this.SrcProducts;
    super.initialize(options);
    this.Form.setControl('TemplateForm', this.TemplateForm.Form);
    this.account.Control.valueChanges.subscribe((product) => {
      if (product) {
        this.setProductAmount(product);
      } else if (this.paidAmount.MaxAmount !== undefined) {
        // A template may name a closed account: the money of the one chosen before isn't offered then. An amount with a
        // currency of its own has no such limit, and keeps that currency.
        this.paidAmount.setProduct(null);
      }
    });
    if (this.SrcProducts.length === 1) {
      this.account.prefill(this.SrcProducts[0]);
    }
    this.firstValues = new Map(this.Controls.map((model) => [model, model.Control.value]));
  }

  /** Shows the money that the paying products have by now. Which of them pays stays. */
  renewProducts(products: readonly ProductBaseModel[]): void {
    const renew = (item: ProductSelectItem) => renewItem(item, products);
    const chosen = this.account.CurrentValue;
    const now = chosen && renew(chosen);
    this.SrcProducts = this.SrcProducts.map(renew);
    this.account.ListItems = this.account.ListItems.map(renew);
    if (now !== chosen) {
      this.account.prefill(now);
    }
  }

  /** Makes it the form of a new transfer, with the values that the fields began with. */
  override reset(): void {
    this.modelBaseValue = undefined;
    super.reset();
    this.firstValues.forEach((value, model) => model.Control.reset(value));
    this.Id = this.TemplateId = this.TemplateModel = undefined;
    this.EditTemplate = false;
    this.setAttachments();
    this.FilesForDelete = [];
    this.setButtonModel(['sign_and_send']);
    this.TemplateForm.setNeedCreate(false);
    this.TemplateForm.FormModel.reset();
    this.TemplateForm.CanCreateTemplate = true;
  }

  override fromModel(document: Model): void {
    super.fromModel(document);
    this.setFormCheckValue('AccId', document.AccId);
    this.setFormCheckValue('Amount', document.Amount);
    this.createAnother.prefill(!!document.CreateAnother);
  }

  /** Fills the form from a template: to pay, or to edit the template itself. */
  fromTemplate(template: PaymentTemplate, edit = false): void {
    const { Id, DocumentDetail } = (this.TemplateModel = template);
    this.EditTemplate = edit;
    if (this.SrcProduct) {
      this.setProductAmount(this.SrcProduct);
    }
    this[edit ? 'Id' : 'TemplateId'] = Id;
    if (DocumentDetail) {
      this.fromModel(toNewDocument(DocumentDetail) as Model);
    }
    this.TemplateForm.CanCreateTemplate = false;
  }

  override toRequisites(): TransferRequisites {
    const { Commission, SrcProduct: SrcAcc } = this;
    const document = this.toModel();
    const Title = this.Title ?? document?.Contragent.Fullname;
    const { CorrAccNumber, CorrBankBik: BankBik, CorrCardNumber } = document?.CorrDirection ?? {};
    const Amount = this.amount.CurrentValue;
    const Currency = SrcAcc?.Currency;
    const money = (sum?: number) => (sum === undefined ? undefined : { Amount: sum, Currency });
    const debit = Number((Amount + (Commission ?? 0)).toFixed(2));
    const Fields = [
      new InfoRowModel('Сумма перевода', money(Amount), OperationDetailRowKind.Money),
      new InfoRowModel('Сумма списания', money(debit), OperationDetailRowKind.Money),
      new InfoRowModel('Комиссия', money(Commission), OperationDetailRowKind.Commission),
      new InfoRowModel('Счёт списания', SrcAcc, OperationDetailRowKind.Acc),
      new InfoRowModel('Номер карты', CorrCardNumber, OperationDetailRowKind.Card),
    ];
    return { Title, Fields, Amount, Currency, Commission, SrcAcc, BankBik, CorrAccNumber, CorrCardNumber };
  }

  setCommission(amount?: number, info?: string): void {
    this.commission.set({ amount, info });
  }

  setAmount(amount: number): void {
    this.amount.setValue(amount);
  }

  /** Chooses what pays, if it may. `untouched`: the field shows no message yet. */
  setAccId(id?: string, untouched = false): void {
    this.chooseSource(({ Id }) => Id === id, untouched);
  }

  setSrcfromAccNum(number?: string, untouched = false): void {
    this.chooseSource(({ Number }) => Number === number, untouched);
  }

  /** Chooses what is paid, in forms that let the user choose it among own products. */
  setTgtId(_id?: string, _untouched = false): void {}

  setTgtfromAccNum(_number?: string, _untouched = false): void {}

  protected override getControls(): ControlModel[] {
    return [this.account, this.amount, this.agreement, this.createAnother];
  }

  protected override updateModel(document: Model): void {
    document.AccId = this.account.CurrentValue?.Id;
    document.CurrCodeIso = this.account.CurrentValue?.Currency;
    document.Amount = this.amount.CurrentValue;
    document.DocDate = this.DocDate ?? new Date();
    document.AgreeRules = this.agreement.CurrentValue;
    document.Template = this.TemplateForm.toModel();
    document.TemplateId = this.TemplateId;
    document.CreateAnother = this.createAnother.CurrentValue;
  }

  /** The amount that the paying product has to have. */
  protected get paidAmount(): AmountControlModel {
    return this.amount;
  }

  /** A template may name more than there is at the moment. */
  protected setProductAmount(product: ProductSelectItem): void {
    this.amount.setProduct(product, this.StrictMaxAmount && !this.EditTemplate);
  }

  /** The products in rubles. */
  protected currencyFilter({ Currency }: { Currency?: string }): boolean {
    return Currency === 'RUR' || Currency === 'RUB';
  }

  protected typeFilter({ ProductType: type }: { ProductType: ProductType }): boolean {
    return !this.ignoreDepositsAndCredits || (type !== ProductType.Deposit && type !== ProductType.Credit);
  }

  private chooseSource(fits: (product: ProductSelectItem) => boolean, untouched: boolean): void {
    const product = this.SrcProducts.find(fits);
    if (product) {
      this.account.setValue(product, true, !untouched);
    }
  }
}

/** The item with the money that its product has by now. */
export function renewItem(item: ProductSelectItem, products: readonly ProductBaseModel[]): ProductSelectItem {
  const product = products.find(({ Id }) => Id === item.Id);
  return product && product.Balance !== item.Balance ? new ProductSelectItem(product) : item;
}
