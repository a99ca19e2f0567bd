import { Injectable } from '@angular/core';
import { DocumentFactoryBase } from '@/documents';
import { EnquiryModel } from './enquiry-model';

/** Makes the models of the enquiries that the bank sends, wherever they show. */
@Injectable({ providedIn: 'root' })
export class EnquiryFactory extends DocumentFactoryBase {
  createModel(): EnquiryModel {
    return new EnquiryModel();
  }
}
