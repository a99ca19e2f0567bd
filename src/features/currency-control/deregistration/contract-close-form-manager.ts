import { Injectable } from '@angular/core';
import { ApplicationFormManager } from '../forms/application-form-manager';
import { ContractCloseFormModel } from './contract-close-form-model';

/** Its form offers nothing that has to be loaded. */
@Injectable({ providedIn: 'root' })
export class ContractCloseFormManager extends ApplicationFormManager<ContractCloseFormModel> {}
