import { ErrorModel } from '@/core/http';
import { AccountModel, BankingInformationModel } from '@/products';
import {
  AutocompleteControlModel,
  CheckboxControlModel,
  ControlModel,
  SelectItem,
  TextControlModel,
} from '@/ui/forms';
import { accountField, findOwnBik } from '../lines/payroll-line-rules';
import type { PayrollDocumentModel } from '../models/payroll-document-model';
import type { SalaryProjectAccountModel } from '../models/salary-project-account-model';
import { findSalaryAccount } from '../salary-project-service';

export interface ReceiverSetup {
  readonly accounts: readonly AccountModel[];
  /** The salary accounts of other companies, unless they didn't come. */
  readonly receivers?: readonly SalaryProjectAccountModel[];
  readonly hasContract: boolean;
}

/** Through which account a payroll is paid: the company's own, another company's, or that of a social payment. */
export class PayrollReceiverFields {
  readonly isThirdParty = new CheckboxControlModel('ThirdPartyPaymentEnabled', false, {
    label: 'Создать ведомость за третье лицо',
    showMessage: false,
  });
  readonly account = new TextControlModel(
    'ReceiverAccNumber',
    '',
    accountField('Номер зарплатного счёта юр. лица', (account) => !!this.findBik(account)),
  );
  readonly name = new AutocompleteControlModel('ReceiverName', '', [], {
    label: 'Наименование юр.лица',
    highlightSearch: true,
    showTextInsteadRawValue: true,
    searchInDescription: true,
  });
  readonly isSocial = new CheckboxControlModel('IsSocialPayment', false, {
    label: 'Социальные и иные выплаты',
    showMessage: false,
  });
  readonly socialName = new TextControlModel('SocialPaymentName', '', {
    label: 'Наименование выплаты',
    required: true,
  });
  readonly socialAccount = new TextControlModel(
    'SocialPaymentAccNumber',
    '',
    accountField('Номер счета поступления выплат'),
  );
  readonly controls: ControlModel[] = [
    this.isThirdParty,
    this.account,
    this.name,
    this.isSocial,
    this.socialName,
    this.socialAccount,
  ];

  private receivers: readonly SalaryProjectAccountModel[] = [];
  private ownAccount?: AccountModel;
  private loaded?: PayrollDocumentModel;
  /** A company without a salary account of its own has to take one of the two options. */
  private needsOption = false;

  constructor() {
    // Name and account are of one company: whichever is changed, the other follows.
    this.name.ValueChanges.subscribe(() => {
      const company = this.name.Chosen;
      if (company || this.findCompany(this.account.CurrentValue)) {
        this.account.setSilently(company ? `${company.Value}` : '');
      }
    });
    this.account.ValueChanges.subscribe((account) => {
      const company = this.findCompany(account);
      if (company) {
        this.name.setSilently(this.name.take(company));
      }
    });
    this.isThirdParty.ValueChanges.subscribe((isOn) => {
      this.follow(isOn, this.isSocial, [this.account, this.name]);
      if (!isOn) {
        [this.account, this.name].forEach((field) => field.resetValue());
      }
    });
    this.isSocial.ValueChanges.subscribe((isOn) =>
      this.follow(isOn, this.isThirdParty, [this.socialName, this.socialAccount]),
    );
  }

  /** Sets what a new payroll begins with. */
  initialize({ accounts, receivers, hasContract }: ReceiverSetup): void {
    this.receivers = receivers ?? [];
    this.ownAccount = findSalaryAccount(accounts);
    this.name.items = this.receivers.map(
      ({ AccNumber, CompanyName, Inn }) => new SelectItem(AccNumber, CompanyName, `ИНН ${Inn}`),
    );
    const needsOption = hasContract && !findSalaryAccount(accounts.filter(({ Type }) => Type === '1'));
    if (!receivers) {
      this.lockThirdParty(needsOption);
    }
    this.isSocial.prefill(false);
    this.isThirdParty.prefill(needsOption);
    this.needsOption = needsOption;
  }

  fromModel(payroll: PayrollDocumentModel): void {
    const { ReceiverAccNumber: account } = (this.loaded = payroll);
    if (account && account !== this.ownAccount?.Number) {
      this.isThirdParty.setValue(true);
      this.account.setValue(account);
      // The company may have had another name then.
      this.name.setSilently(payroll.ReceiverName);
    } else if (payroll.IsSocialPayment) {
      this.isThirdParty.setValue(false);
      this.isSocial.setValue(true);
      this.socialName.setValue(payroll.SocialPaymentName);
      this.socialAccount.setValue(payroll.SocialPaymentAccNumber);
    }
  }

  /** Fails when a company has to be chosen, and their list didn't come. */
  requirePayee(): void {
    const hasPayee = this.isThirdParty.getValue()
      ? this.account.getValue()
      : this.isSocial.getValue() || this.ownAccount;
    if (!hasPayee && this.account.Disabled) {
      throw ErrorModel.create('Список зарплатных счетов других компаний не загрузился.');
    }
  }

  updateModel(payroll: PayrollDocumentModel): void {
    const ownBank = new BankingInformationModel(this.ownAccount?.BankingInformation);
    if (this.isThirdParty.getValue()) {
      const account = this.account.getValue() ?? '';
      payroll.ReceiverAccNumber = account;
      payroll.ReceiverName = this.name.getValue() ?? '';
      payroll.ReceiverBankBik = this.findBik(account) || findOwnBik(account) || ownBank.Bic;
    } else {
      payroll.ReceiverAccNumber = this.ownAccount?.Number;
      payroll.ReceiverBankBik = ownBank.Bic;
    }
    if (payroll.ReceiverBankBik === ownBank.Bic) {
      payroll.ReceiverBankName = ownBank.Name;
      payroll.ReceiverBankCorrAccount = ownBank.CorrespondentAccount;
    } else if (this.loaded && payroll.ReceiverBankBik === this.loaded.ReceiverBankBik) {
      payroll.ReceiverBankName = this.loaded.ReceiverBankName;
      payroll.ReceiverBankCorrAccount = this.loaded.ReceiverBankCorrAccount;
    }
    if (this.isSocial.getValue()) {
      payroll.IsSocialPayment = true;
      payroll.SocialPaymentName = this.socialName.getValue() ?? '';
      payroll.SocialPaymentAccNumber = this.socialAccount.getValue() ?? '';
      payroll.SocialPaymentBikBank = findOwnBik(payroll.SocialPaymentAccNumber) || ownBank.Bic;
    }
  }

  /** Without the list no company can be chosen. A saved payroll keeps the one that it has. */
  private lockThirdParty(needsOption: boolean): void {
    this.isThirdParty.setOptions({
      caption: 'Список компаний не загрузился. Если он нужен, сохраните ведомость и откройте её снова.',
    });
    [this.isThirdParty, this.account, this.name].forEach((field) => field.setEnableState(false));
    // Who has to take one of the two can't change over either.
    this.isSocial.setEnableState(!needsOption);
  }

  /** An option that is on shows its fields and locks the other one. */
  private follow(isOn: boolean, other: CheckboxControlModel, fields: readonly ControlModel[]): void {
    fields.forEach((field) => (field.Visible = isOn));
    other.setReadonly(isOn);
    if (!isOn && this.needsOption) {
      other.setValue(true);
    }
  }

  /** The listed company that an account belongs to. */
  private findCompany(account: string | null): SelectItem | undefined {
    return this.name.items.find(({ Value }) => account && Value === account);
  }

  /** The bank of another company's account, as the catalogue or the loaded payroll names it. */
  private findBik(account: string): string | undefined {
    const listed = this.receivers.find(({ AccNumber }) => AccNumber === account);
    return (
      listed?.BankBik ||
      (account === this.loaded?.ReceiverAccNumber ? this.loaded.ReceiverBankBik : undefined)
    );
  }
}
