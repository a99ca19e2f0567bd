import { signal } from '@angular/core';
import { AbstractControl, ValidationErrors } from '@angular/forms';
import {
  Contragent,
  ContragentAccount,
  ContragentFormModelBase,
  ContragentType,
  KnownRecord,
} from '@/documents';
import { createContragentRequisitesForm } from '@/payments/payees';
import { AppValidators, FormManagerBase, PhoneControlModel, TextControlModel } from '@/ui/forms';
import { RussianBankItem } from '@/user';
import { ContragentAccountForm } from './contragent-account-form';

const { FL, IP, UL } = ContragentType;

/** The kinds of counterparties that the user can make and change. */
export const editableKinds: readonly ContragentType[] = [FL, IP, UL];

/** A counterparty, new or stored: the requisites of its kind, its accounts and its contacts. */
export class ContragentEditForm extends FormManagerBase<Contragent> implements KnownRecord {
  readonly email = new TextControlModel('Email', '', {
    label: 'Email',
    inputMode: 'email',
    customValidators: [AppValidators.emailValidator],
  });
  readonly phone = new PhoneControlModel('Phone', '', { label: 'Телефон' });
  readonly description = new TextControlModel('Description', '', { label: 'ФИО' });

  seen?: object;

  private readonly requisites = signal(createRequisites(UL));
  private readonly accounts = signal<readonly ContragentAccountForm[]>([]);
  /** Stored accounts that the bank is to delete. */
  private readonly removed: ContragentAccount[] = [];

  constructor(
    private readonly banks: readonly RussianBankItem[],
    stored?: Contragent,
  ) {
    // What has no field here, such as the status, is saved as it was loaded.
    super(() => Object.assign(new Contragent(), stored));
    this.seen = stored?.toDto();
    this.initialize();
    this.email.setValue(stored?.Email ?? '', true, !!stored);
    this.phone.setValue(stored?.Phone ?? '', true, !!stored);
    this.description.prefill(stored?.Description ?? '');
    this.show(createRequisites(stored?.CorrType ?? UL));
    this.CorrRequisitesForm.fromModel(stored);
    for (const account of stored?.Accounts.length ? stored.Accounts : [undefined]) {
      this.addAccountForm(account);
    }
  }

  get CorrType(): ContragentType {
    return this.CorrRequisitesForm.CorrType;
  }

  get CorrRequisitesForm(): ContragentFormModelBase {
    return this.requisites();
  }

  get ActiveAccountForms(): readonly ContragentAccountForm[] {
    return this.accounts();
  }

  /** Asks for the requisites of another kind. A person's names carry over, the INN doesn't. */
  setCorrType(kind: ContragentType): void {
    if (kind === this.CorrType) {
      return;
    }
    const typed = this.CorrRequisitesForm.toModel()!;
    const requisites = createRequisites(kind);
    if (this.CorrType !== UL) {
      typed.Inn = '';
      requisites.fromModel(typed, true);
    }
    this.show(requisites);
  }

  addAccountForm(stored?: ContragentAccount): ContragentAccountForm {
    const form = new ContragentAccountForm(this.banks, (number) => this.checkUniqueAcc(number), stored);
    form.number.ValueChanges.subscribe(() => this.compareAccounts());
    if (stored) {
      form.markAsTouched();
    }
    this.accounts.update((forms) => [...forms, form]);
    this.addArrayForm('Accounts', form);
    this.compareAccounts();
    return form;
  }

  /** The last account stays. */
  removeAccountForm(form: ContragentAccountForm): void {
    const place = this.accounts().indexOf(form);
    if (place < 0 || this.accounts().length < 2) {
      return;
    }
    if (form.stored) {
      this.removed.push(Object.assign(new ContragentAccount(), form.stored, { Deleted: true }));
    }
    this.accounts.update((forms) => forms.filter((other) => other !== form));
    this.rmArrayForm('Accounts', place);
    this.compareAccounts();
  }

  protected override getControls() {
    return [this.email, this.phone, this.description];
  }

  protected override updateModel(contragent: Contragent): void {
    // Each is written, so that nothing of a former kind stays.
    const { Firstname, Secondname, Lastname, Fullname, Inn, Kpp } = this.CorrRequisitesForm.toModel()!;
    Object.assign(contragent, { Firstname, Secondname, Lastname, Fullname, Inn, Kpp });
    if (this.description.Visible) {
      contragent.Description = this.description.getValue() ?? '';
    } else if (contragent.CorrType !== this.CorrType) {
      contragent.Description = '';
    }
    contragent.CorrType = this.CorrType;
    contragent.Email = this.email.getValue() ?? '';
    contragent.Phone = this.phone.getValue() ?? '';
    contragent.Accounts = this.accounts()
      .map((form) => form.toModel()!)
      .filter(({ Id, CorrAccNumber, CorrBankBik }) => Id || (CorrAccNumber && CorrBankBik))
      .concat(this.removed);
  }

  private show(requisites: ContragentFormModelBase): void {
    this.requisites.set(requisites);
    this.description.Visible = requisites.CorrType !== FL;
    this.Form.setControl('Requisites', requisites.Form);
    this.checkValid();
  }

  private compareAccounts(): void {
    this.accounts().forEach(({ number }) => number.Control.updateValueAndValidity({ emitEvent: false }));
    this.checkValid();
  }

  private checkUniqueAcc(own: AbstractControl): ValidationErrors | null {
    const others = this.accounts()
      .map(({ number }) => number.Control)
      .filter((control) => control !== own && control.value?.length === 20)
      .map(({ value }) => value);
    return AppValidators.uniqueValue(others, 'Счет уже добавлен')(own);
  }
}

/** The directory is stricter than a payment: the INN has the length of its kind, and a company has a KPP. */
function createRequisites(kind: ContragentType): ContragentFormModelBase {
  const requisites = createContragentRequisitesForm(kind)!;
  const length = kind === UL ? 10 : 12;
  requisites.getControl<TextControlModel>('Inn')?.replaceOptions({
    ...(kind !== FL && { required: true }),
    vnMask: { mask: '9'.repeat(length) },
    regexp: new RegExp(`^(\\d{5}|\\d{${length}})?$`),
  });
  requisites.getControl('Kpp')?.replaceOptions({ required: true });
  return requisites;
}
