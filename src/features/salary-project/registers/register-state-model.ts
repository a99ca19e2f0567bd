import type { DocumentType } from '@/documents';
import { SalaryProjectSettings } from '../salary-project-settings';

/** How a kind of register is called, and where the bank tells of its lines. */
export interface RegisterStateModel {
  readonly DocType: DocumentType;
  readonly Title: string;
  readonly Type: string;
  readonly StatusEndpoint: string;
  readonly AccColumnTitle: string;
}

/** Any word but "dismissal" and "create-employee" means a payment, of the kind `paymentType`. */
export function createState(word: string, paymentType = ''): RegisterStateModel {
  const endpoints = SalaryProjectSettings.Instance.EndPoints;
  switch (word) {
    case 'dismissal':
      return {
        DocType: 'salary_reg_dismissal',
        Title: 'Реестр на увольнение сотрудников',
        Type: 'Увольнение сотрудников',
        StatusEndpoint: endpoints.GetRegisterDismissalEmpStatuses,
        AccColumnTitle: 'Счет',
      };
    case 'create-employee':
      return {
        DocType: 'salary_employee_card_req',
        Title: 'Заявка на выпуск карт сотрудникам',
        Type: 'Выпуск карт сотрудникам',
        StatusEndpoint: endpoints.GetEmployeesCreateOrderStatuses,
        AccColumnTitle: 'Карта',
      };
    default:
      return {
        DocType: 'salary_reg_trans_money',
        Title: 'Зарплатный реестр',
        Type: paymentType,
        StatusEndpoint: endpoints.GetRegisterEmpStatuses,
        AccColumnTitle: 'Счет',
      };
  }
}
