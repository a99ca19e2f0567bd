import {
  flag,
  group,
  merged,
  optionalClientPath,
  options,
  settings,
  text,
  truthy,
  type ActionOptions,
} from '@/core/settings';

export class SalaryProjectEndPoints extends options({
  ImportPayroll1c: optionalClientPath(),
  ImportPayrollTxt: optionalClientPath(),
  ImportSalaryList: optionalClientPath(),
  GetContracts: optionalClientPath(),
  GetEmployees: optionalClientPath(),
  GetAccounts: optionalClientPath(),
  SaveEmployee: optionalClientPath(truthy('salary_list')),
  GetRegisterEmpStatuses: optionalClientPath(),
  GetRegisterDismissalEmpStatuses: optionalClientPath(),
  GetEmployeesCreateOrderStatuses: optionalClientPath(),
}) {}

export class SalaryProjectOptions extends options({
  /** The bank, or banks, in which a salary account may stand. */
  BikForValidation: truthy<string | readonly string[]>(),
  BankTypeCodeForValidation: truthy<string>(),
  PayrollAccValidatorMessage: text('Укажите счет Банка'),
  /** A payroll can be made of a file. */
  OnImportPayroll: flag(true),
  ImportFileExtensions: truthy<readonly string[]>(['1c', 'txt', 'xml']),
  EnabledFired: flag(),
  UseDictionary: flag(),
  PayrollActions: merged<ActionOptions>({
    update: { title: 'Редактировать', enabled: true },
    send: { title: 'Отправить', enabled: true },
    create: { title: 'Повторить операцию', enabled: true },
    print: { title: 'Печать', enabled: true },
    sign_and_send: { title: 'Подписать и отправить', enabled: true },
    sign_on_client: { title: 'Подписать', enabled: true },
    create_transfer: { title: 'Создать платеж на основании', enabled: true },
    delete: { title: 'Удалить', enabled: true },
    cancel: { title: 'Отозвать', enabled: true },
  }),
  EmployeesActions: merged<ActionOptions>({
    employee_update: { title: 'Редактировать', enabled: true, ignoreAsCommon: true },
    employee_delete: { title: 'Удалить', enabled: true },
    create_register: { title: 'Выплатить заработную плату', enabled: true },
  }),
}) {}

export const SalaryProjectSettings = settings('salaryProject', {
  EndPoints: group('endpoints', SalaryProjectEndPoints),
  BasicOptions: group('basic', SalaryProjectOptions),
});
