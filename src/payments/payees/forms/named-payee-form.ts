import { BudgetPayeeDetails, ContragentFormModelBase } from '@/documents';
import { TextControlModel } from '@/ui/forms';
import { NameControl, readName } from './name-control';

/** The payee has one name, an INN and a KPP: a company, or a part of the budget. */
export abstract class NamedPayeeForm extends ContragentFormModelBase {
  abstract readonly fullname: NameControl;
  abstract readonly inn: TextControlModel;
  abstract readonly kpp: TextControlModel;

  override fromModel(payee?: BudgetPayeeDetails, silent = false, typedNameOnly = false): void {
    if (!payee && !typedNameOnly) {
      return;
    }
    if (!typedNameOnly) {
      this.fullname.setValue(payee?.Fullname ?? '', true, !silent);
    }
    this.inn.setValue(payee?.Inn ?? '', true, !silent);
    // The bank writes no KPP where it is "0".
    this.kpp.setValue(payee?.Kpp || (payee?.Inn ? '0' : ''), true, !silent);
  }

  protected override updateModel(payee: BudgetPayeeDetails): void {
    payee.Fullname = readName(this.fullname.getValue());
    payee.Inn = this.inn.getValue() ?? '';
    payee.Kpp = this.kpp.getValue() ?? '';
  }

  /** A hidden name doesn't count: not for the form, nor for those who count its fields. */
  protected override setShowFullName(show: boolean): void {
    if (show === this.ShowFullName) {
      return;
    }
    super.setShowFullName(show);
    if (show) {
      this.setControl(this.fullname);
      this.ControlCounter?.add([this.fullname]);
    } else {
      this.removeControl('Fullname');
      this.ControlCounter?.remove([this.fullname]);
    }
  }
}
