import { BudgetPayeeDetails, ContragentFormModelBase, splitPersonName } from '@/documents';
import { TextControlModel, TextOptions } from '@/ui/forms';
import { NameControl, createNameControl } from './name-control';

/** A name has at least one letter. */
export const withLetter = /[A-Za-zА-я]/;

/** The payee is a human being: a private person or a sole trader. */
export abstract class PersonForm extends ContragentFormModelBase {
  readonly surname: NameControl;
  readonly firstName: NameControl;
  readonly patronymic: NameControl;
  readonly inn: TextControlModel;

  /** Only sole traders are in a register from which names can be suggested. */
  constructor(innOptions: TextOptions, { suggested = false } = {}) {
    super();
    const nameControl = (name: string, label: string, required: boolean) =>
      createNameControl(name, { label, required, maxLength: 40, regexp: withLetter }, { suggested });
    this.surname = nameControl('Firstname', 'Фамилия', true);
    this.firstName = nameControl('Secondname', 'Имя', true);
    this.patronymic = nameControl('Lastname', 'Отчество', false);
    this.inn = new TextControlModel('Inn', '', ContragentFormModelBase.getInnControlOptions(innOptions));
  }

  override fromModel(payee?: BudgetPayeeDetails, silent = false, typedNameOnly = false): void {
    if (!payee && !typedNameOnly) {
      return;
    }
    const { Firstname, Secondname, Lastname, Fullname, Inn } = payee ?? new BudgetPayeeDetails();
    // Statements and the bank's own lists have the name in one piece.
    const names = Firstname || Secondname ? { Firstname, Secondname, Lastname } : splitPersonName(Fullname);
    this.surname.setValue(names.Firstname ?? '', true, !silent);
    this.firstName.setValue(names.Secondname ?? '', true, !silent);
    this.patronymic.setValue(names.Lastname ?? '', true, !silent);
    this.inn.setValue(Inn ?? '', true, !silent);
  }

  protected override updateModel(payee: BudgetPayeeDetails): void {
    const names = [this.surname, this.firstName, this.patronymic].map((model) => model.getValue() ?? '');
    [payee.Firstname, payee.Secondname, payee.Lastname] = names;
    payee.Fullname = names.join(' ').trim();
    payee.Inn = this.inn.getValue() ?? '';
  }
}
