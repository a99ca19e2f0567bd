import { DocumentEndpoints } from '@/core/settings';
import { ProductBaseModel, ProductSelectItem } from '@/products';
import {
  AmountControlModel,
  CheckboxControlModel,
  ControlModel,
  FormOptions,
  SelectProductControlModel,
} from '@/ui/forms';
import { PaymentTemplate } from '../contracts/template-service-base';
import { DocModule } from '../kinds/doc-module';
import { DocumentType } from '../kinds/document-type';
import { toNewDocument } from '../models/document-model-base';
import { MoneyDocumentModel } from '../models/money-document-model';
import { CreateTemplateCheckboxForm } from '../templates/create-template-checkbox-form';
import { DocumentFormModelBase } from './document-form-model-base';

/** What the form of a transfer is made with. Kinds add what they need besides. */
export interface TransferSetup extends FormOptions {
  /** The products that can pay. */
  readonly products: readonly ProductBaseModel[];
}

/** The form of a document that moves money: from which account, how much, and whether to keep it as a template. */
export class TransferFormModel<
  Model extends MoneyDocumentModel = MoneyDocumentModel,
> extends DocumentFormModelBase<Model> {
  override NeedRefreshButtons = true;

  /** What pays. */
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

  /** The products that can pay. */
  SrcProducts: readonly ProductSelectItem[] = [];
  /** Today, unless the form says otherwise. */
  DocDate?: Date;
  /** The template that the payment came from, or that was made with it. */
  TemplateId?: string;
  readonly TemplateForm = new CreateTemplateCheckboxForm();

  constructor(kind: DocumentType, module: DocModule, createModel: () => Model) {
    super(kind, module, createModel);
    this.setButtonModel(['sign_and_send']);
  }

  override initialize({ products, ...options }: TransferSetup): void {
    this.SrcProducts = ProductSelectItem.prepareBaseData(products);
    this.account.ListItems = this.SrcProducts;
    super.initialize(options);
    this.Form.setControl('TemplateForm', this.TemplateForm.Form);
    this.account.Control.valueChanges.subscribe((product) => {
      if (product) {
        this.setProductAmount(product);
      }
    });
    if (this.SrcProducts.length === 1) {
      this.account.setValue(this.SrcProducts[0], true, false);
    }
  }

  override fromModel(document: Model): void {
    super.fromModel(document);
    this.setFormCheckValue('AccId', document.AccId);
    this.setFormCheckValue('Amount', document.Amount);
  }

  /** Fills the form from a template: to pay, or to edit the template itself. */
  fromTemplate({ Id, DocumentDetail }: PaymentTemplate, edit = false): void {
    this.EditTemplate = edit;
    this[edit ? 'Id' : 'TemplateId'] = Id;
    if (DocumentDetail) {
      this.fromModel(toNewDocument(DocumentDetail) as Model);
    }
    this.TemplateForm.CanCreateTemplate = false;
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
    const agreed = DocumentEndpoints.Instance.DocumentOptions.TransferAgreeRulesValue;
    return [
      this.account,
      this.amount,
      new CheckboxControlModel('AgreeRules', agreed, {
        label: 'Согласен с условиями',
        required: !agreed,
        requiredTrue: !agreed,
      }),
    ];
  }

  protected override updateModel(document: Model): void {
    document.AccId = this.account.CurrentValue?.Id;
    document.Amount = this.amount.CurrentValue;
    document.DocDate = this.DocDate ?? new Date();
    document.AgreeRules = this.getFormValue<boolean>('AgreeRules');
    document.Template = this.TemplateForm.toModel();
    document.TemplateId = this.TemplateId;
  }

  /** A template may name more than there is at the moment. */
  protected setProductAmount(product: ProductSelectItem): void {
    this.amount.setProduct(product, !this.EditTemplate);
  }

  /** The products in rubles. */
  protected currencyFilter({ Currency }: { Currency?: string }): boolean {
    return Currency === 'RUR' || Currency === 'RUB';
  }

  private chooseSource(fits: (product: ProductSelectItem) => boolean, untouched: boolean): void {
    const product = this.SrcProducts.find(fits);
    if (product) {
      this.account.setValue(product, true, !untouched);
    }
  }
}
