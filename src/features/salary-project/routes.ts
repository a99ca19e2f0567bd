import { inject } from '@angular/core';
import { Routes } from '@angular/router';
import { ConnectOptions, connectRoute } from '@/requests';
import { SalaryContainerService } from './salary-container-service';
import { salaryUrls } from './salary-navigation';
import { SalaryProjectDetailsPage } from './salary-project-details-page';

const claim: ConnectOptions = {
  requestTypeCode: 'reqSP',
  title: 'Подключить зарплатный проект',
  requestName: 'Заявление на подключение Зарплатного проекта',
  showCounter: true,
  needsBranch: true,
  nextPage: () => salaryUrls.details,
};

const editPage = () => import('./editing/payroll-edit-page').then((m) => m.PayrollEditPage);

function openSection(): boolean {
  inject(SalaryContainerService).init();
  return true;
}

function closeSection(): boolean {
  inject(SalaryContainerService).refresh();
  return true;
}

export const salaryProjectRoutes: Routes = [
  {
    path: '',
    canActivate: [openSection],
    canDeactivate: [closeSection],
    children: [
      { path: '', pathMatch: 'full', redirectTo: 'details' },
      { path: 'details', component: SalaryProjectDetailsPage },
      connectRoute('create', claim),
      connectRoute('repeat/:Id', claim),
      connectRoute('update/:Id', claim, { mode: 'update' }),
      {
        path: 'history',
        loadComponent: () => import('./payrolls/payroll-history-page').then((m) => m.PayrollHistoryPage),
      },
      {
        path: 'employees',
        loadComponent: () => import('./employees/salary-employees-page').then((m) => m.SalaryEmployeesPage),
      },
      {
        path: 'employees/edit',
        loadComponent: () =>
          import('./employees/salary-employee-edit-page').then((m) => m.SalaryEmployeeEditPage),
      },
      { path: 'create-payroll', loadComponent: editPage, data: { breadcrumb: 'Новая ведомость' } },
      { path: 'create-payroll/:id', loadComponent: editPage, data: { breadcrumb: 'Копирование ведомости' } },
      {
        path: 'update-payroll/:id',
        loadComponent: editPage,
        data: { breadcrumb: 'Редактирование ведомости', isEditMode: true },
      },
      {
        path: 'payroll-info/:id',
        loadComponent: () => import('./payrolls/payroll-info-page').then((m) => m.PayrollInfoPage),
        data: { breadcrumb: 'Зарплатная ведомость' },
      },
      {
        path: 'create-payroll-success/:id',
        loadComponent: () => import('./payrolls/payroll-success-page').then((m) => m.PayrollSuccessPage),
        data: { breadcrumb: 'Новая ведомость' },
      },
    ],
  },
];
