import { computed, signal } from '@angular/core';
import type { WritableSignal } from '@angular/core';
import { isSameDay } from 'date-fns';
import { DateUtils, groupDigits } from '@/core/utilities';
import { DocumentFormModelBase } from '@/documents';
import type { AccountModel } from '@/products';
import {
  AmountControlModel,
  AppValidators,
  DateControlModel,
  TextAreaControlModel,
  TextControlModel,
} from '@/ui/forms';
import { ActionButtonModel, DetailRow } from '@/ui/kit';
import type { RussianBankItem } from '@/user';
import type { DepositProgram, PercentPaymentType } from '../catalogue/deposit-program';
import type { DepositProgramGroup } from '../catalogue/deposit-program-group';
import type { SelectedParams } from '../deposit-container';
import { daysText, yesOrNo } from '../deposit-texts';
import { DepositOpenDetails } from './deposit-open-details';
import { PayoutFields, accountControl } from './payout-fields';

export interface OpenDepositInitState {
  readonly program: DepositProgram;
  /** The offer that the program is a variant of. */
  readonly group: DepositProgramGroup;
  /** Without them the program's least amount and term hold. */
  readonly selectedParams?: SelectedParams;
  readonly banks: readonly RussianBankItem[];
  /** The accounts that may pay the deposit, get it back, and get its interest. */
  readonly srcProducts: readonly AccountModel[];
  readonly repaymentProducts: readonly AccountModel[];
  readonly percentProducts: readonly AccountModel[];
}

/** The application for a deposit. All that it shows is reckoned from the program and the term that go to the bank. */
export class OpenDepositFormModel extends DocumentFormModelBase<DepositOpenDetails> {
  readonly amount = new AmountControlModel('Amount', null, { label: 'Хочу разместить', required: true });
  readonly account: ReturnType<typeof accountControl>;
  readonly end: PayoutFields;
  readonly percent: PayoutFields;
  readonly clientText = new TextAreaControlModel('ClientText', '', {
    label: 'Дополнительная информация',
    showLabel: false,
    minRows: 5,
    maxLength: 100,
    customValidators: [AppValidators.minMaxLength(0, 100)],
  });
  readonly contractNumber = new TextControlModel('AccContractNumber', '', {
    label: 'Номер договора',
    required: true,
  });
  readonly contractDate = new DateControlModel('AccContractDate', null, { label: 'Дата договора' });

  readonly Info: WritableSignal<DepositProgram>;
  /** In days. */
  readonly Term = signal(0);
  readonly PercentPaymentType?: PercentPaymentType;
  /** The bank has moved the day of return. */
  readonly ShowNotification = signal(false);

  readonly Income = computed(() => this.Info().calculateIncome(this.Term(), this.amount.CurrentValue));
  readonly AmountAtEnd = computed(() => this.amount.CurrentValue + this.Income());
  readonly TermTitle = computed(() => daysText(this.Term()));
  readonly DepositCreateDate = computed(() => DateUtils.toShortDate(this.today()));
  readonly DepositReturnDate = computed(() => DateUtils.addDays(this.today(), this.Term()));
  readonly DepositReturnDateTitle = computed(() => {
    const date = this.DepositReturnDate();
    return `${DateUtils.weekdayShortName(date)}, ${DateUtils.toRelativeDayTitle(date, false, true)}`;
  });
  readonly Terms = computed(() => {
    const { Move, Remove, IsProlongation, OpportEarlyTerminate } = this.Info();
    return [
      new DetailRow('Пополнение', yesOrNo(Move)),
      new DetailRow('Частичное снятие', yesOrNo(Remove)),
      new DetailRow('Пролонгация', yesOrNo(IsProlongation)),
      new DetailRow('Досрочное расторжение', yesOrNo(OpportEarlyTerminate)),
    ];
  });

  private group: DepositProgramGroup;
  /** The term begins with it. */
  private readonly today = signal(DateUtils.noonOfToday(), { equal: isSameDay });

  constructor({ program, group, selectedParams, banks, ...accounts }: OpenDepositInitState) {
    super('request_open_contr', 'qorsaul', () => new DepositOpenDetails());
    this.group = group;
    this.Info = signal(program);
    this.Term.set(selectedParams?.Term ?? program.ValidDayFrom);
    this.PercentPaymentType = selectedParams?.PercentType ?? program.PercentPaymentTypes.at(0);
    this.ButtonModels = [new ActionButtonModel('save_and_sign', 'Открыть')];

    this.showAmountLimits();
    const amount = Math.max(selectedParams?.Amount ?? program.MinAmount ?? 0, program.MinRefillAmount);
    this.amount.setSilently(amount || null);
    this.account = accountControl('AccId', 'Откуда списать', accounts.srcProducts);
    this.end = new PayoutFields('End', accounts.repaymentProducts, banks);
    this.percent = new PayoutFields('Percent', accounts.percentProducts, banks);
    this.initialize();
    this.amount.ValueChanges.subscribe(() => this.followAmount());
    this.account.ValueChanges.subscribe(() => this.fillContract());
  }

  override followCalendar(): void {
    super.followCalendar();
    if (!this.IsSigned) {
      this.today.set(DateUtils.noonOfToday());
    }
  }

  /**
   * Moves the end to the day that the bank names, unless it is there already. The program stays for as long as it holds
   * the new term.
   */
  correctReturnDate(date: Date): boolean {
    const term = DateUtils.dayDifference(date, new Date());
    if (term < 1 || term === this.Term()) {
      return false;
    }
    this.Term.set(term);
    this.ShowNotification.set(true);
    if (!this.Info().holdsTerm(term)) {
      this.Info.set(
        this.group.findForTerm(term, this.amount.CurrentValue, this.PercentPaymentType) ?? this.Info(),
      );
      this.showAmountLimits();
    }
    return true;
  }

  /**
   * Takes the offer as the bank has it now, and tells whether the user has seen another one. What is no longer on offer
   * stays: the bank refuses it in its own words.
   */
  renewOffer(groups: readonly DepositProgramGroup[]): boolean {
    const isShown = ({ Id }: DepositProgram) => Id === this.Info().Id;
    const group = groups.find(({ Programs }) => Programs.some(isShown));
    if (!group) {
      return false;
    }
    const read = () => JSON.stringify([this.Income(), this.Terms()]);
    const seen = read();
    this.group = group;
    this.Info.set(group.Programs.find(isShown)!);
    this.followAmount();
    this.showAmountLimits();
    return read() !== seen;
  }

  protected override getControls() {
    return [
      this.amount,
      this.account,
      ...this.end.controls,
      ...this.percent.controls,
      this.clientText,
      this.contractNumber,
      this.contractDate,
    ];
  }

  protected override updateModel(document: DepositOpenDetails): void {
    document.ProgContrId = `${this.Info().Id}`;
    document.Term = this.Term();
    document.PercentPaymentType = this.PercentPaymentType?.percentPaymentType.toString();
    document.Amount = this.amount.CurrentValue;
    document.Currency = this.Info().CurrIsoCode;
    document.AccId = this.account.CurrentValue?.Id;

    const [end, percent] = [this.end.read(), this.percent.read()];
    document.EndAccOtherBank = this.end.isOtherBank;
    document.EndAccId = end.id;
    document.EndAccNumber = end.number;
    document.EndBankBik = end.bik;
    document.PercentAccOtherBank = this.percent.isOtherBank;
    document.PercentAccId = percent.id;
    document.PercentAccNumber = percent.number;
    document.PercentBankBik = percent.bik;

    document.ClientText = this.clientText.CurrentValue ?? '';
    document.AccContractNumber = this.contractNumber.CurrentValue ?? '';
    document.AccContractDate = DateUtils.toIsoDate(this.contractDate.CurrentValue);
  }

  /** Only for an amount that the program doesn't take another one comes: nothing jumps while a sum is typed. */
  private followAmount(): void {
    const amount = this.amount.CurrentValue;
    if (this.Info().holdsAmount(amount)) {
      return;
    }
    const program = this.group.findForTerm(this.Term(), amount, this.PercentPaymentType);
    if (program?.holdsAmount(amount) && program.pays(this.PercentPaymentType)) {
      this.Info.set(program);
      this.showAmountLimits();
    }
  }

  private showAmountLimits(): void {
    const { CurrIsoCode, MinAmount, MinRefillAmount } = this.Info();
    this.amount.replaceOptions({
      currency: CurrIsoCode,
      minValue: MinRefillAmount || 0.01,
      caption: MinAmount ? `от ${groupDigits(MinAmount)}` : '',
    });
  }

  /** An account under a complex contract names it; for any other the user does. */
  private fillContract(): void {
    const account = this.account.CurrentValue?.ProductModel;
    if (account?.ContractComplex) {
      this.contractNumber.setValue(account.ContractNumber);
      this.contractDate.setValue(account.ContractDate);
    } else {
      this.contractNumber.resetValue();
      this.contractDate.resetValue();
    }
  }
}
