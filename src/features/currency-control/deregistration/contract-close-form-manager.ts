import { Injectable } from '@angular/core';
import { ApplicationFormManager } from '../forms/application-form-manager';
import { ContractCloseFormModel } from './contract-close-form-model';

/** This form has no lists to load. */
@Injectable({ providedIn: 'root' })
export class ContractCloseFormManager extends ApplicationFormManager<ContractCloseFormModel> {}
