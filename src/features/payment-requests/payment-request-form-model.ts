import { ContragentFormModelBase, TransferFormModel } from '@/documents';
import type { TransferRequisites, TransferSetup } from '@/documents';
import { BikControlModel } from '@/payments/payees';
import type { ProductSelectItem } from '@/products';
import {
  AccountBikPairValidator,
  AppValidators,
  SelectControlModel,
  SelectItem,
  TextAreaControlModel,
  TextControlModel,
  accountMask,
} from '@/ui/forms';
import type { ControlModel, TextOptions } from '@/ui/forms';
import { ActionButtonModel } from '@/ui/kit';
import type { DictionaryItem, OrganizationModel, RussianBankItem } from '@/user';
import { PayCondition, PaymentRequestDocModel } from './payment-request-doc-model';

export interface PaymentRequestSetup extends TransferSetup {
  readonly priority: readonly DictionaryItem[];
  readonly ndsType: readonly DictionaryItem[];
  readonly banks: readonly RussianBankItem[];
  readonly organizationInfo: OrganizationModel;
}

const digits: TextOptions = { required: true, inputMode: 'numeric', regexpReplaceMask: /\D/g };

/** The form of a payment request. Its `account` is the one that gets the money. */
export class PaymentRequestFormModel extends TransferFormModel<PaymentRequestDocModel> {
  override NeedRefreshButtons = false;

  readonly number = new TextControlModel('DocNumber', '', {
    ...digits,
    label: 'Номер документа',
    maxLength: 6,
    customValidators: [AppValidators.checkDocNumber()],
  });

  readonly payerName = new TextControlModel('CorrFullname', '', {
    label: 'Наименование плательщика',
    required: true,
  });
  readonly payerInn = new TextControlModel(
    'CorrInn',
    '',
    ContragentFormModelBase.getInnControlOptions({ label: 'ИНН плательщика' }, true),
  );
  readonly payerKpp = new TextControlModel(
    'CorrKpp',
    '',
    ContragentFormModelBase.getKppControlOptions({ label: 'КПП плательщика' }),
  );
  readonly payerAccount = new TextControlModel('CorrAccNumber', '', {
    ...digits,
    label: 'Номер счета',
    maxLength: 20,
    vnMask: accountMask,
  });
  /** Exists from `initialize` on. */
  payerBik!: BikControlModel;

  readonly condition = new SelectControlModel('PayCondition', PayCondition.WithoutAcceptance, [
    new SelectItem(PayCondition.WithoutAcceptance, 'Без акцепта'),
    new SelectItem(PayCondition.WithAcceptance, 'С акцептом'),
  ]);
  /** Disabled while the request needs no acceptance. */
  readonly acceptTerm = new TextControlModel('AcceptTerm', '', {
    ...digits,
    label: 'Срок для акцепта',
    regexp: /^\d*$/,
    disabled: true,
  });

  readonly purpose = new TextAreaControlModel('Description', '', {
    label: 'Назначение платежа',
    required: true,
  });
  readonly vatKind = new SelectControlModel('NdsTypeId', null, [], {
    label: 'Тип расчёта НДС',
    required: true,
  });
  readonly priority = new SelectControlModel('Urgenttype', null, [], {
    label: 'Очередность платежа:',
    required: true,
  });

  private ownKpp = '';

  constructor() {
    super('doc_payment_request_outgoing', 'qorsaul', () => new PaymentRequestDocModel());
    this.ButtonModels = [new ActionButtonModel('save_and_sign', 'Отправить', 10)];
    this.account.replaceOptions({ label: 'Счет зачисления' });
    this.amount.replaceOptions({ label: 'Сумма' });
    this.condition.ValueChanges.subscribe((condition) =>
      this.acceptTerm.setEnableState(condition === PayCondition.WithAcceptance),
    );
  }

  override initialize({
    banks,
    ndsType,
    organizationInfo,
    priority,
    products,
    ...options
  }: PaymentRequestSetup): void {
    const pair = new AccountBikPairValidator();
    this.payerBik = new BikControlModel('CorrBankBik', banks, pair);
    this.payerBik.replaceOptions({ label: 'БИК банка плательщика' });
    pair.setControls(this.payerAccount, this.payerBik, banks);
    this.vatKind.ListItems = ndsType.map(toItem);
    this.priority.ListItems = priority.map(toItem);
    this.ownKpp = organizationInfo.KPP;
    super.initialize({ ...options, products: products.filter((product) => this.currencyFilter(product)) });
  }

  override fromModel(request: PaymentRequestDocModel): void {
    super.fromModel(request);
    this.setFormCheckValue('DocNumber', request.DocNumber);
    this.payerName.setValue(request.CorrFullname);
    this.payerInn.setValue(request.CorrInn);
    this.payerKpp.setValue(request.CorrKpp);
    this.payerAccount.setValue(request.CorrAccNumber);
    this.payerBik.setValue(request.CorrBankBik);
    this.condition.setValue(request.PayCondition ?? PayCondition.WithoutAcceptance);
    this.acceptTerm.prefill(request.AcceptTerm);
    this.purpose.setValue(request.Description);
    this.vatKind.setValue(request.NdsTypeId);
    this.priority.setValue(request.Urgenttype);
  }

  /** Nothing is debited from the company, so the rows about that stay out. */
  override toRequisites(): TransferRequisites {
    return { ...super.toRequisites(), Title: this.payerName.CurrentValue ?? '', Fields: [] };
  }

  protected override getControls(): ControlModel[] {
    return [
      ...super.getControls(),
      this.number,
      this.payerName,
      this.payerInn,
      this.payerKpp,
      this.payerAccount,
      this.payerBik,
      this.condition,
      this.acceptTerm,
      this.purpose,
      this.vatKind,
      this.priority,
    ];
  }

  protected override updateModel(request: PaymentRequestDocModel): void {
    super.updateModel(request);
    const textOf = (field: ControlModel) =>
      field.Disabled ? undefined : ((field.CurrentValue ?? '') as string);
    request.DocNumber = textOf(this.number);
    request.Kpp = this.ownKpp || '0';
    request.CorrFullname = textOf(this.payerName);
    request.CorrInn = textOf(this.payerInn);
    request.CorrKpp = textOf(this.payerKpp);
    request.CorrAccNumber = textOf(this.payerAccount);
    request.CorrBankBik = textOf(this.payerBik);
    request.PayCondition = this.condition.CurrentValue as PayCondition;
    request.AcceptTerm = textOf(this.acceptTerm);
    request.Description = textOf(this.purpose);
    request.NdsTypeId = textOf(this.vatKind);
    request.Urgenttype = textOf(this.priority);
  }

  /** What the account holds sets no limit to what it may get. */
  protected override setProductAmount({ Currency }: ProductSelectItem): void {
    this.amount.setCurrency(Currency);
  }
}

function toItem({ Name, Value }: DictionaryItem): SelectItem {
  return new SelectItem(Value, Name);
}
