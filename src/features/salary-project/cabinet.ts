import { inject } from '@angular/core';
import { DocumentFactoryRegistry } from '@/documents/basic';

export function joinCabinet(): void {
  const factories = inject(DocumentFactoryRegistry);
  factories.addLazy(['payroll'], () => import('./models/payroll-factory').then((m) => m.PayrollFactory));
  factories.addLazy(['salary_reg_trans_money', 'salary_reg_dismissal'], () =>
    import('./registers/register-factory').then((m) => m.RegisterFactory),
  );
}
