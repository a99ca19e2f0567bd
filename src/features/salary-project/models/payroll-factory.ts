import { Injectable } from '@angular/core';
import { DocumentFactoryBase } from '@/documents';
import { PayrollDocumentModel } from './payroll-document-model';

@Injectable({ providedIn: 'root' })
export class PayrollFactory extends DocumentFactoryBase {
  createModel(): PayrollDocumentModel {
    return new PayrollDocumentModel();
  }
}
