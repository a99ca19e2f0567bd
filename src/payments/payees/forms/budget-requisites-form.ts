import { debounceTime, merge } from 'rxjs';
import {
  BudgetPayeeDetails,
  ContragentFormModelBase,
  ContragentType,
  PaymentFormSettings,
} from '@/documents';
import {
  AppValidators,
  AutocompleteControlModel,
  SelectControlModel,
  SelectItem,
  ControlModel,
  TextControlModel,
  kbkMask,
} from '@/ui/forms';
import { GroundRules, getDatePattern, getGroundRules, getKbkPattern, getOkatoPattern } from './budget-rules';
import { createNameControl } from './name-control';
import { NamedPayeeForm } from './named-payee-form';

const onlyDigits = { regexpReplaceMask: /\D/g, inputMode: 'numeric' };

/** The payee of a tax or customs payment, and what the payment is for. Its fields depend on each other. */
export abstract class BudgetRequisitesForm extends NamedPayeeForm {
  readonly fullname = createNameControl(
    'Fullname',
    {
      required: true,
      label: 'Наименование контрагента',
      maxLength: 160,
    },
    { textarea: true },
  );
  readonly inn = new TextControlModel(
    'Inn',
    '',
    ContragentFormModelBase.getInnControlOptions({
      ...onlyDigits,
      required: true,
      regexp: /^(?!00)\d{10}$/,
      hint: 'ИНН должен состоять из 10 цифр',
      vnMask: { mask: '9999999999' },
    }),
  );
  readonly kpp: TextControlModel;
  readonly stat = new SelectControlModel('Stat', null, [], { required: true, label: 'Статус плательщика' });
  readonly kbk = new AutocompleteControlModel('Kbk', '', [], {
    required: true,
    vnMask: kbkMask,
    label: 'КБК',
    maxLength: 20,
    regexp: getKbkPattern(false),
    hint: 'КБК может состоять как из 20 цифр, так и принимать значение 0.',
    inputMode: 'numeric',
    highlightSearch: true,
    showDescription: true,
    offDefaultSearch: true,
  });
  readonly okato = new TextControlModel('Okato', '', {
    ...onlyDigits,
    required: true,
    label: 'ОКТМО',
    maxLength: Math.max(...okatoLengths()),
    vnMask: {
      mask: '9'.repeat(Math.max(...okatoLengths())),
      lengths: okatoLengths(),
      // Not the payee's own account at the treasury: that has eleven digits, too, and begins with its kind. The codes of
      // some regions begin so as well, but end in 001.
      likely: /^(?!(?:0[45]|[23][01])\d{9}$)|001$/,
    },
    regexp: getOkatoPattern(okatoLengths(), false),
    hint: `ОКТМО может состоять из ${inWords(okatoLengths())} цифр (при этом все цифры не могут одновременно принимать значение 0), либо допускается значение ноль ("0"), кроме платежей на счёт 40101.`,
  });
  readonly ground = new SelectControlModel('Ground', null, [], {
    required: true,
    label: 'Основание платежа',
  });
  readonly documentDate = new TextControlModel('TaxCodeDate', '', {
    required: true,
    maxLength: 10,
    label: 'Дата документа',
    regexp: getDatePattern(false),
    customValidators: PaymentFormSettings.Instance.Form.CheckTaxCodeDate ? [AppValidators.checkDate()] : [],
    hint: 'В случае добровольного погашения задолженности по истекшим налоговым периодам при отсутствии требования об уплате налогов (сборов) от налогового органа (показатель основания платежа имеет значение "ЗД") в показателе даты документа проставляется значение ноль ("0")',
  });
  readonly documentNumber = new TextControlModel('TaxCodeNum', '', {
    required: true,
    maxLength: 15,
    regexp: PaymentFormSettings.Instance.Form.TaxDocNumRegexp,
    label: 'Номер документа',
    hint: 'При уплате текущих платежей или добровольном погашении задолженности при отсутствии требования об уплате налогов (сборов) от налогового органа (показатель основания платежа имеет значение "ТП" или "ЗД") в показателе номера документа проставляется значение ноль ("0"), недопустимы символы "№" и "-"(тире)',
  });

  constructor(override readonly CorrType: ContragentType) {
    super();
    this.kpp = new TextControlModel(
      'Kpp',
      '',
      ContragentFormModelBase.getKppControlOptions({
        ...onlyDigits,
        required: true,
        regexp: CorrType === ContragentType.NALOG ? /^(?!00)\d{9}$/ : /^((?!00)\d{9}|0)$/,
      }),
    );
  }

  /** Accounts of the tax authority need a KBK and an OKTMO. */
  override changesCorrAccNumber(account?: string | null): void {
    if (account) {
      const isTax = PaymentFormSettings.Instance.Form.KontoNalog.some((prefix) => account.startsWith(prefix));
      this.okato.replaceOptions({ regexp: getOkatoPattern(okatoLengths(), isTax) });
      this.kbk.replaceOptions({ regexp: getKbkPattern(isTax) });
    }
  }

  /** Without a payee everything is emptied. */
  override fromModel(payee = new BudgetPayeeDetails(), silent = false, typedNameOnly = false): void {
    super.fromModel(payee, silent, typedNameOnly);
    this.modelBaseValue = payee;
    this.kbk.setValue(payee.Kbk ?? '', true, !silent);
    this.okato.setValue(payee.Okato ?? '', true, !silent);
    this.stat.setValue(payee.Stat, true, !silent);
    this.ground.setValue(payee.Ground, true, !silent);
    this.documentDate.setValue(payee.TaxCodeDate ?? '', true, !silent);
    this.documentNumber.setValue(payee.TaxCodeNum ?? '', true, !silent);
  }

  protected override getControls(): ControlModel[] {
    const { fullname, inn, kpp, stat, kbk, okato, ground, documentDate, documentNumber } = this;
    return [fullname, inn, kpp, stat, kbk, okato, ground, documentDate, documentNumber];
  }

  /** Makes the fields, and lets them react to the lists that the payment form loads and to each other. */
  protected start(): void {
    this.initialize({ useControlCounter: true });
    this.onChageStats.subscribe((items) => this.offer(this.stat, items, this.modelBaseValue?.Stat));
    this.onChagePayGround.subscribe((items) => this.offer(this.ground, items, this.modelBaseValue?.Ground));
    this.onChageKbkItems.subscribe((items) => (this.kbk.items = items));
    merge(this.kbk.onChageQuery, this.kbk.itemsUpdated).subscribe((query) =>
      this.kbk.filteringCallback.next(this.kbk.items.filter(({ Name }) => Name.startsWith(query))),
    );
    merge(this.kbk.ValueChanges, this.stat.ValueChanges, this.ground.ValueChanges)
      .pipe(debounceTime(10))
      .subscribe(() => this.checkGround());
  }

  /** Gives a list its choices; a payee that came before them is chosen from them now. */
  protected offer(field: SelectControlModel, items: readonly SelectItem[], value?: string): void {
    field.ListItems = items;
    if (value && !field.getValue()) {
      field.prefill(value);
    }
  }

  protected applyGround({ withDate, withoutDocument }: GroundRules): void {
    this.documentDate.replaceOptions({ regexp: getDatePattern(withDate) });
    if (this.CorrType === ContragentType.NALOG) {
      this.documentNumber.replaceOptions({
        regexp: withoutDocument ? /^0$/ : PaymentFormSettings.Instance.Form.TaxDocNumRegexp,
      });
      if (withoutDocument && this.documentNumber.getValue() !== '0') {
        this.documentNumber.setValue('0');
      }
    }
  }

  protected override updateModel(payee: BudgetPayeeDetails): void {
    super.updateModel(payee);
    payee.Stat = textOf(this.stat);
    payee.Kbk = textOf(this.kbk);
    payee.Okato = textOf(this.okato);
    payee.Ground = textOf(this.ground);
    payee.TaxCodeDate = textOf(this.documentDate);
    payee.TaxCodeNum = textOf(this.documentNumber);
  }

  private checkGround(): void {
    this.applyGround(getGroundRules(this.ground.getValue()));
  }
}

export function textOf(model: { getValue(): unknown }): string {
  return `${model.getValue() ?? ''}`;
}

function okatoLengths(): readonly number[] {
  return PaymentFormSettings.Instance.Form.OkatoMaxLength;
}

/** "8 или 11". */
function inWords(lengths: readonly number[]): string {
  return [...lengths]
    .sort((a, b) => a - b)
    .join(', ')
    .replace(/, (?=\d+$)/, ' или ');
}
