import { Injectable } from '@angular/core';
import { DocumentFactoryBase } from '@/documents';
import { SmsInformApplicationModel } from './sms-inform-application-model';

/** Makes the models of the applications for SMS informing that the bank sends. */
@Injectable({ providedIn: 'root' })
export class SmsInformFactory extends DocumentFactoryBase {
  createModel(): SmsInformApplicationModel {
    return new SmsInformApplicationModel();
  }
}
