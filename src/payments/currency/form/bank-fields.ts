import { signal } from '@angular/core';
import { withoutBlanks } from '@/core/utilities';
import { CheckboxControlModel, SelectControlModel, SelectItem, TextControlModel } from '@/ui/forms';
import { BankSearchMode, SwiftBankControlModel, accountAbroad } from '../../foreign-banks';
import type { CurrencyTransferModel } from '../document';
import { inLatin, startAnew } from './field-rules';

/** The way of the money: the beneficiary's account and bank, and a bank in between. */
export class BankFields {
  readonly account = new TextControlModel('CorrAccNumber', '', {
    ...inLatin('Номер счёта или IBAN'),
    ...accountAbroad,
  });
  readonly isOurBank = new CheckboxControlModel('IsOurBank', false, {
    label: 'В наш банк',
    showMessage: false,
  });
  readonly bank = new SwiftBankControlModel('CorrBankSwift');
  readonly intermediary = new SwiftBankControlModel(
    'IntermediaryBankSwift',
    { swift: 'SWIFT-код банка-посредника', name: 'Наименование банка-посредника' },
    false,
  );
  readonly intermediaryAccount = new TextControlModel('CorrAccNumberIntermediary', '', {
    ...inLatin('Корреспондентский счёт', false),
    ...accountAbroad,
  });
  readonly searchMode = new SelectControlModel(
    'SwiftToggle',
    'swift',
    [new SelectItem('swift', 'SWIFT-код'), new SelectItem('name', 'Наименование банка')],
    {
      label: 'Если у Вас нет SWIFT-кода',
      hint: 'Если у Вас нет SWIFT-кода, укажите наименование банка-получателя',
    },
  );
  readonly controls = [
    this.isOurBank,
    this.account,
    this.bank,
    this.intermediary,
    this.intermediaryAccount,
    this.searchMode,
  ];

  private readonly hasIntermediary = signal(false);

  constructor() {
    this.isOurBank.ValueChanges.subscribe((isOurs) => startAnew([this.bank], !isOurs));
    this.searchMode.ValueChanges.subscribe((mode) =>
      [this.bank, this.intermediary].forEach((field) => field.setMode((mode ?? 'swift') as BankSearchMode)),
    );
  }

  get IsIntermediary(): boolean {
    return this.hasIntermediary();
  }

  toggleIntermediary(isOn: boolean): void {
    this.hasIntermediary.set(isOn);
    startAnew([this.intermediary, this.intermediaryAccount], isOn);
  }

  /** Documents name banks by their codes. */
  setBank(account?: string, swift?: string): void {
    this.searchMode.prefill('swift');
    this.account.prefill(account);
    this.bank.setSwift(swift);
  }

  fill(transfer: CurrencyTransferModel): void {
    this.isOurBank.setValue(transfer.IsOurBank);
    this.setBank(transfer.CorrAccNumber, transfer.CorrBankSwift);
    this.toggleIntermediary(!!(transfer.IntermediaryBankSwift || transfer.CorrAccNumberIntermediary));
    this.intermediary.setSwift(transfer.IntermediaryBankSwift);
    this.intermediaryAccount.prefill(transfer.CorrAccNumberIntermediary);
  }

  write(transfer: CurrencyTransferModel): void {
    transfer.IsOurBank = this.isOurBank.CurrentValue;
    transfer.CorrAccNumber = withoutBlanks(this.account.CurrentValue ?? '');
    transfer.CorrBankSwift = this.bank.Swift;
    if (this.IsIntermediary) {
      transfer.IntermediaryBankSwift = this.intermediary.Swift;
      transfer.CorrAccNumberIntermediary = withoutBlanks(this.intermediaryAccount.CurrentValue ?? '');
    }
  }
}
