import { Injectable } from '@angular/core';
import { DocumentFactoryBase, DocumentType } from '@/documents';
import { PayrollDocumentModel } from './payroll-document-model';

@Injectable({ providedIn: 'root' })
export class PayrollFactory extends DocumentFactoryBase {
  readonly Types: readonly DocumentType[] = ['payroll'];

  createModel(): PayrollDocumentModel {
    return new PayrollDocumentModel();
  }
}
