import { Injectable, inject } from '@angular/core';
import { Observable, forkJoin, map } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { DocumentIdentity, PaymentDocumentFormManager } from '@/documents';
import { BankService, DictionaryService, DictionaryType, UserService } from '@/user';
import { PaymentRequestDocModel } from './payment-request-doc-model';
import { PaymentRequestFormModel } from './payment-request-form-model';
import { PaymentRequestSuccessModel } from './payment-request-success-model';

/** Fills the form of payment requests, and sends them. */
@Injectable({ providedIn: 'root' })
export class PaymentRequestFormManager extends PaymentDocumentFormManager<PaymentRequestFormModel> {
  private readonly bankService = inject(BankService);
  private readonly dictionaryService = inject(DictionaryService);
  private readonly userService = inject(UserService);

  getSuccessModel(id: string): Observable<PaymentRequestSuccessModel> {
    return this.historyService
      .getDocument(new DocumentIdentity('qorsaul', 'doc_payment_request_outgoing', id))
      .pipe(
        map((request) => {
          if (!(request instanceof PaymentRequestDocModel)) {
            throw ErrorModel.create('Документ не найден');
          }
          return new PaymentRequestSuccessModel(request);
        }),
      );
  }

  protected override fillModel(form: PaymentRequestFormModel): Observable<PaymentRequestFormModel> {
    return forkJoin({
      affordable: this.documentService.getAffordableProducts(form.DocType),
      priority: this.dictionaryService.requireDictionary(DictionaryType.ru_rko_urgent_type),
      ndsType: this.dictionaryService.requireDictionary(DictionaryType.ru_rko_nds_type),
      banks: this.bankService.getBanksRu(),
      organizationInfo: this.userService.getOrganization(),
    }).pipe(
      map(({ affordable, ...lists }) => {
        form.initialize({ ...lists, products: affordable.AccIdProducts.AllProducts });
        return form;
      }),
    );
  }
}
