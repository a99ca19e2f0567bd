import { distinctUntilChanged } from 'rxjs';
import { PaymentFormSettings } from '@/documents';
import { AppValidators, SelectControlModel, SelectItem, TextAreaPrefillControlModel } from '@/ui/forms';
import type { AmountControlModel } from '@/ui/forms';
import type { NdsDictionaryItem } from '@/user';
import {
  cutOut,
  findKindWithoutVat,
  findNamedKind,
  findVatTax,
  mentionsVat,
  replaceVatPhrase,
  splitsVat,
  vatPhrase,
} from '../orders';
import type { ExecDocAmountControlModel } from '../orders/exec-doc-amount';

const maxLength = 210;

/** "{VO10100} ", with which the purpose of a currency operation begins. */
const operationPrefix = /^\{VO[^}]*\} ?/;

/** The purpose of a payment, and what it says about VAT and about a currency operation. */
export class PurposeFields {
  readonly text = new TextAreaPrefillControlModel('Description', '', {
    label: 'Назначение платежа',
    required: true,
  });
  readonly vat: SelectControlModel;

  private operation = '';
  /** The purpose as the user or a document left it. */
  private settled?: string;
  /** The kind of VAT of a purpose that names none: from the list, or from a document. */
  private chosenVat?: string;
  /** What the purpose of a document tells of its tax, also with a rate that the bank no longer has. */
  private storedTax = '';

  constructor(
    private readonly amount: AmountControlModel,
    private readonly vatKinds: readonly NdsDictionaryItem[],
    private readonly isBudget: boolean,
    private readonly withheld?: ExecDocAmountControlModel,
  ) {
    this.vat = new SelectControlModel('NdsTypeId', null, vatKinds.map(toItem), {
      label: 'Тип расчёта НДС',
      required: !isBudget,
      readonly: !this.isVatShown,
    });
    this.text.replaceOptions({
      customValidators: [AppValidators.minMaxLengthForPrefillControl(0, maxLength, () => this.reserved)],
    });
    this.setVat(isBudget ? findKindWithoutVat(vatKinds)?.Id : undefined);
    this.amount.ValueChanges.pipe(distinctUntilChanged()).subscribe(() => {
      const { written } = this;
      // A purpose in which another tax would stand beside the new one is left alone.
      const isNamed =
        this.isVatApart || !!findNamedKind(written, vatKinds) || (this.hasVat && this.tellsStoredTax);
      this.mentionVat(isNamed && !splitsVat(this.withVat(written, true)));
    });
    this.vat.ValueChanges.subscribe(() => {
      const former = this.findVat(this.written, this.chosenVat);
      this.chosenVat = this.vatId;
      this.mentionVat((!!former || this.tellsStoredTax) && former !== this.vatId);
    });
    this.text.ValueChanges.subscribe(() => {
      this.followText();
      if (!this.written.trim()) {
        this.settled = '';
      } else if (this.text.Control.hasError('invalidMinMaxLength')) {
        // The app may have made it too long, with a tax or what else belongs there: then it says so at once.
        this.text.Control.markAsTouched();
      }
    });
    this.text.OnBlur.subscribe(() => {
      if (this.isVatDue) {
        this.mentionVat();
      }
      this.settled = this.written.trim();
    });
    withheld?.ValueChanges.subscribe(() => this.text.Control.updateValueAndValidity());
  }

  /** What the order says about VAT besides the purpose, where it doesn't stand in it. */
  get DescriptionNds(): string {
    return this.isVatApart ? this.phrase('RUR') : '';
  }

  /** Payments to the budget show their VAT only where the bank wants it. */
  get isVatShown(): boolean {
    return !this.isBudget || PaymentFormSettings.Instance.Form.ShowNdsInBudgetForm;
  }

  get vatId(): string | undefined {
    return (this.vat.CurrentValue as string | null) ?? undefined;
  }

  get hasVat(): boolean {
    return !!this.vatId && this.vatId !== findKindWithoutVat(this.vatKinds)?.Id;
  }

  /** Fills the fields from a document, whose purpose stays as it is. */
  fill(stored: string, vatId?: string): void {
    const purpose = this.withheld?.withoutMark(stored) ?? stored;
    this.text.prefill(purpose);
    this.settled = purpose;
    this.storedTax = findVatTax(purpose, this.vatKinds);
    this.setVat(this.findVat(purpose, vatId));
    // Without a list the kind is what the purpose says, once there is one.
    this.chosenVat = this.isVatShown || !purpose ? this.vatId : undefined;
  }

  /** Says something else; what the purpose has to say of VAT and of a currency operation stays. */
  replaceText(text: string): void {
    const [prefix = ''] = operationPrefix.exec(this.written) ?? [];
    this.text.setValue(prefix + text);
    this.mentionVat();
  }

  /** The purpose as the bank gets it, but for the mark of a withheld amount. */
  toText(): string {
    return this.text.PrefillPart + (this.isVatDue ? this.withVat(this.written) : this.written);
  }

  /** Names the currency operation before the purpose, or leaves room for the bank to do so. */
  setOperation(code?: string | null): void {
    if ((code ?? '') === this.operation) {
      return;
    }
    this.operation = code ?? '';
    const prefix = code && !PaymentFormSettings.Instance.Form.NoKvoInDescription ? `{VO${code}} ` : '';
    this.text.prefill(prefix + this.written.replace(operationPrefix, ''));
  }

  /** VAT is mentioned once there is a purpose, and again in another one. Who only shortens it wants no sentence. */
  private get isVatDue(): boolean {
    const { settled } = this;
    return settled === '' || (!!settled && mentionsVat(settled) && !settled.includes(this.written.trim()));
  }

  private get tellsStoredTax(): boolean {
    return !!this.storedTax && this.written.includes(this.storedTax);
  }

  private get written(): string {
    return this.text.CurrentValue ?? '';
  }

  private get isVatApart(): boolean {
    const { NoNdsInDescription, NoBudgetNdsInDescription } = PaymentFormSettings.Instance.Form;
    return NoNdsInDescription || (this.isBudget && NoBudgetNdsInDescription);
  }

  /** The characters that the bank needs of those that a purpose may have. */
  private get reserved(): number {
    const forOperation =
      this.operation && PaymentFormSettings.Instance.Form.NoKvoInDescription ? this.operation.length + 7 : 0;
    const forVat = this.isVatApart ? this.phrase('').length : 0;
    return this.text.PrefillPart.length + forOperation + forVat + (this.withheld?.mark.length ?? 0);
  }

  private setVat(id?: string): void {
    this.vat.setSilently(id);
  }

  /**
   * The kind that the purpose names, or else the given one. Taxes have no VAT, but what a state institution sells can
   * have it: then the purpose says so.
   */
  private findVat(purpose: string, vatId?: string): string | undefined {
    const given = this.vatKinds.filter(({ Id }) => Id === vatId);
    // The given one first, as several can have the same words.
    const named = findNamedKind(purpose, [...given, ...this.vatKinds]);
    return (named ?? given[0] ?? (this.isBudget ? findKindWithoutVat(this.vatKinds) : undefined))?.Id;
  }

  /** The kind of VAT is the one that the user writes, or else the one that they chose. */
  private followText(): void {
    if (!this.isVatApart) {
      this.setVat(this.findVat(this.written, this.chosenVat));
    }
  }

  private mentionVat(isOutdated = false): void {
    if (this.written.trim()) {
      this.text.prefill(this.withVat(this.written, isOutdated));
    }
    this.settled = this.written.trim();
  }

  /**
   * What a purpose says of VAT already stands alone, unless the sum or the kind has changed since. Where VAT stands
   * apart, the tax of a document then goes.
   */
  private withVat(purpose: string, isOutdated = false): string {
    if (this.isVatApart) {
      return isOutdated ? cutOut(purpose, this.storedTax) : purpose;
    }
    const isDue = !!purpose && !!this.vatId && (isOutdated || !mentionsVat(purpose));
    return isDue ? replaceVatPhrase(purpose, this.phrase(' р.'), this.vatKinds) : purpose;
  }

  private phrase(currency: string): string {
    const kind = this.vatKinds.find(({ Id }) => Id === this.vatId);
    return vatPhrase(kind, this.amount.CurrentValue, currency);
  }
}

function toItem({ Id, Name }: NdsDictionaryItem): SelectItem {
  return new SelectItem(Id, Name);
}
