import { Injectable } from '@angular/core';
import { DocumentFactoryBase, DocumentType } from '@/documents';
import { SalaryPaymentDocument } from './salary-payment-document';

@Injectable({ providedIn: 'root' })
export class RegisterFactory extends DocumentFactoryBase {
  createModel(kind: DocumentType): SalaryPaymentDocument {
    const register = new SalaryPaymentDocument();
    register.setState(kind === 'salary_reg_dismissal' ? 'dismissal' : 'salary');
    return register;
  }
}
