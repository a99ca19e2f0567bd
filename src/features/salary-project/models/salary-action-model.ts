import type { ActionOption, ActionOptions } from '@/core/settings';
import { ActionButtonModel } from '@/ui/kit';

/** Something that can be done with a payroll or an employee. */
export class SalaryActionModel extends ActionButtonModel {
  /** It isn't offered for several rows at once. */
  readonly IgnoreAsCommon: boolean;

  constructor(code: string, { title, enabled = true, ignoreAsCommon = false }: ActionOption) {
    super(code, title, 0, code, !enabled);
    this.IgnoreAsCommon = ignoreAsCommon;
  }

  /** An action for every entry of the settings. */
  static prepareData(options: ActionOptions): SalaryActionModel[] {
    return Object.entries(options).flatMap(([code, option]) =>
      option ? [new SalaryActionModel(code, option)] : [],
    );
  }

  /** The actions with these codes that the settings enable, in the order of the codes. */
  static prepareDataWithFilter(codes: readonly string[], options: ActionOptions): SalaryActionModel[] {
    const enabled = SalaryActionModel.prepareData(options).filter(({ Disabled }) => !Disabled);
    return codes.flatMap((code) => enabled.filter(({ Action }) => Action === code));
  }
}
