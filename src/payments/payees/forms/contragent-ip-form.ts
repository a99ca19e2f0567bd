import { ContragentSettings } from '@/core/settings';
import { BudgetPayeeDetails, ContragentType } from '@/documents';
import { ControlModel, SelectControlModel, SelectItem } from '@/ui/forms';
import { PersonForm } from './person-form';

/** The fields of a sole trader. */
export class ContragentIpForm extends PersonForm {
  override readonly CorrType = ContragentType.IP;
  /** What stands before the name, where the bank wants to know it. */
  readonly ipType = createIpTypeControl();

  constructor() {
    const { ContragentIpInnRegex: regexp } = ContragentSettings.Instance.ContragentFormOptions;
    super({ required: true, ...(regexp && { regexp }) }, { suggested: true });
    this.initialize();
  }

  protected override getControls(): ControlModel[] {
    const controls = [this.surname, this.firstName, this.patronymic, this.inn];
    return this.ipType ? [...controls, this.ipType] : controls;
  }

  protected override updateModel(payee: BudgetPayeeDetails): void {
    super.updateModel(payee);
    payee.IpType = this.ipType?.ListItems.find(({ Value }) => Value === this.ipType?.getValue())?.Name;
  }
}

function createIpTypeControl(): SelectControlModel | undefined {
  const { UseIpTypeControl, IpTypes = [] } = ContragentSettings.Instance.ContragentFormOptions;
  const items = IpTypes.map(({ value, name }) => new SelectItem(value, name));
  return UseIpTypeControl
    ? new SelectControlModel('IpType', items[0]?.Value, items, { label: 'Тип', required: true })
    : undefined;
}
