import { inject } from '@angular/core';
import { DocumentKinds } from '@/documents/basic';

export function joinCabinet(): void {
  const kinds = inject(DocumentKinds);
  kinds.add({ payroll: { path: 'CreateSalaryPayroll' } }, () =>
    import('./models/payroll-factory').then((m) => m.PayrollFactory),
  );
  kinds.add(
    {
      salary_reg_trans_money: { path: 'SalaryRegTransMoney' },
      salary_reg_dismissal: { path: 'SalaryRegDismissal' },
    },
    () => import('./registers/register-factory').then((m) => m.RegisterFactory),
  );
}
