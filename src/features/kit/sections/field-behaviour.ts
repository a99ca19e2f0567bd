/*
 * Tries out field directives on bare form controls, and validators that need more than the value
 * of their own field. The controls and signals serve the template, while the constructor ties the
 * BIK and account models together, since each of their rules is given the control of the other
 * field. That wiring has an order: the models exist first, then the rules are initialised, and
 * only then are the validators attached. Submitting marks the models as touched and counts the
 * attempt.
 */
import { Component, signal } from '@angular/core';
import { FormControl, FormsModule, ReactiveFormsModule } from '@angular/forms';
import { TextControlComponent, TextControlModel } from '@/ui/forms';
import {
  AppAutofocusDirective,
  ArrayLengthDirective,
  AutoSelectTextDirective,
  CurrencyFormatterDirective,
  EmailPatternDirective,
  MoveLabelDirective,
  ScrollToFirstInvalidFieldDirective,
  TextAutoSizeDynamicDirective,
  ValidateEqualDirective,
  checkUin,
  checkUip,
  getValidatorAcc,
  getValidatorBik,
} from '@/ui/forms/extras';
import { LongPressDirective } from '@/ui/kit';
import { Sample, SectionPage } from '@/ui/showcase';

/**
 * The only bank both rules and the lookup below know; its BIK equals the starting value of the BIK
 * field, so that lookup succeeds at first.
 */
const banks = [{ Bik: '044525225', TypeCode: '20' }];

/** What directives add to plain fields, and rules that no form has. */
@Component({
  selector: 'vn-field-behaviour-section',
  imports: [
    AppAutofocusDirective,
    ArrayLengthDirective,
    AutoSelectTextDirective,
    CurrencyFormatterDirective,
    EmailPatternDirective,
    FormsModule,
    LongPressDirective,
    MoveLabelDirective,
    ReactiveFormsModule,
    Sample,
    ScrollToFirstInvalidFieldDirective,
    SectionPage,
    TextAutoSizeDynamicDirective,
    TextControlComponent,
    ValidateEqualDirective,
  ],
  templateUrl: './field-behaviour.html',
  styles: `
    .caption {
      display: block;
      color: var(--ink-2);
      font: var(--t-small);
    }
    .caption .field {
      margin-top: 6px;
    }
    .field:has(.ng-invalid.ng-touched) {
      border-color: var(--error);
    }
    .fault {
      margin-top: calc(var(--s1) - var(--s4));
      color: var(--error-ink);
      font: var(--t-note);
    }
    .floating {
      position: relative;
      margin-top: var(--s5);
    }
    .floating label {
      position: absolute;
      left: var(--s3);
      color: var(--ink-2);
      pointer-events: none;
      transition: transform var(--fast);
    }
    .floating .move_top {
      transform: translateY(-2.25rem);
    }
  `,
})
export class FieldBehaviourSection {
  /**
   * Undefined until the first submit, which lets the template tell "not yet tried" from a count.
   */
  protected readonly submitted = signal<number | undefined>(undefined);
  protected readonly asksForCode = signal(false);
  protected readonly presses = signal(0);
  /** Each new number fits the text area anew; 0 gives it its first height. */
  protected readonly fittings = signal(1);
  protected readonly long = Array.from({ length: 8 }, (_, line) => `Строка ${line + 1}`).join('\n');

  protected readonly city = new FormControl('');
  protected readonly amount = new FormControl(1234.5);
  protected readonly word = new FormControl('василек');
  protected readonly repeated = new FormControl('');

  /**
   * The callback reads `bik`, declared a few lines below, only when it is called. Reading it
   * directly in this initializer would give undefined.
   */
  private readonly bikRule = getValidatorBik(undefined, (): boolean =>
    banks.some(({ Bik }) => Bik === this.bik.Control.value),
  );
  private readonly accountRule = getValidatorAcc();
  private readonly bik: TextControlModel = new TextControlModel('Bik', '044525225', { label: 'БИК' });
  private readonly account = new TextControlModel('Account', '40702810300000000001', { label: 'Счет' });
  /**
   * Must stay below `bik` and `account`, because the array takes their values at once.
   */
  protected readonly models = [
    new TextControlModel('Uin', null, { label: 'УИН', customValidators: [checkUin(true, true)] }),
    new TextControlModel('Uip', '123', { label: 'УИП', customValidators: [checkUip()] }),
    this.bik,
    this.account,
  ];

  constructor() {
    // The rules cross over: the BIK rule receives the account control, and the account rule
    // receives the BIK control.
    this.bikRule.init(this.account.Control, banks);
    this.accountRule.init(this.bik.Control, banks);
    this.bik.addValidators([this.bikRule.validator]);
    this.account.addValidators([this.accountRule.validator]);
  }

  protected submit(): void {
    // The styles paint a border red only when a control is both invalid and touched, so an
    // untouched field would hide its fault.
    this.models.forEach((model) => model.Control.markAsTouched());
    // The default turns the initial undefined into 0, so the first submit gives 1.
    this.submitted.update((count = 0) => count + 1);
  }
}
