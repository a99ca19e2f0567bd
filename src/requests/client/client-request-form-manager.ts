import { Injectable, inject } from '@angular/core';
import { Observable, firstValueFrom, forkJoin, map, of, switchMap } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { ifItComes } from '@/core/utilities';
import { DocumentFormManagerBase } from '@/documents';
import type { DocumentFormParams, DocumentType } from '@/documents';
import { ProductService } from '@/products';
import { UserService } from '@/user';
import type { ClientRequestDocument } from './client-request-document';
import type { ClientRequestFormModel } from './client-request-form-model';
import { ClientRequestService } from './client-request-service';
import type { ClientRequestCode } from './client-request-type';

export interface ClientRequestParams extends DocumentFormParams {
  readonly requestTypeCode: ClientRequestCode;
}

/**
 * Files the requests whose forms the bank defines. A page without such a form sets the values itself:
 *
 *     const request = await firstValueFrom(manager.initialize(new ClientRequestFormModel(), { requestTypeCode }));
 *     request.ParamValues = [{ key: 'Operation', value: 'ADD' }, { key: 'Phone', value: ['79161234567'] }];
 *     const outcome = await manager.applyAndTell(request, 'save_and_sign', requestTexts);
 */
@Injectable({ providedIn: 'root' })
export class ClientRequestFormManager extends DocumentFormManagerBase<
  ClientRequestFormModel,
  ClientRequestParams
> {
  protected override readonly UseDeleteOnCancel = true;
  protected override readonly savePath = 'client_request';

  private readonly clientRequestService = inject(ClientRequestService);
  private readonly productService = inject(ProductService);
  private readonly userService = inject(UserService);
  /** The requests that the bank has with all their phones, as `describe` gives them. */
  private readonly completed = new Set<string>();

  protected override fillModel(form: ClientRequestFormModel, { requestTypeCode }: ClientRequestParams) {
    return forkJoin({
      accounts: ifItComes(this.productService.getAccountList()),
      organizationInfo: this.userService.getOrganization(),
      requestTypeParam: this.clientRequestService.clientRequestType(requestTypeCode),
      cities: this.clientRequestService.getCities(),
      dicTypeCodeAQR:
        requestTypeCode === 'reqAQR' ? this.clientRequestService.getAcquiringServices() : of([]),
    }).pipe(
      map((inputs) => {
        if (inputs.requestTypeParam.FieldNames.includes('TypeCodeAQR') && !inputs.dicTypeCodeAQR.length) {
          throw ErrorModel.create('Не удалось загрузить типы услуг.');
        }
        if (inputs.requestTypeParam.asksForAccount && !inputs.accounts) {
          throw ErrorModel.create('Не удалось загрузить счета.');
        }
        form.initialize(inputs);
        return form;
      }),
    );
  }

  protected override findDocument(
    _form: ClientRequestFormModel,
    { docId = '', requestTypeCode }: ClientRequestParams,
  ): Observable<ClientRequestDocument | undefined> {
    return this.clientRequestService
      .getClientRequestById(docId)
      .pipe(map((request) => (request.TypeCode === requestTypeCode ? request : undefined)));
  }

  /** Posted phones can't be taken back: in a request that is saved over, they would stay beside the new ones. */
  protected override requestDocument(kind: DocumentType, request: ClientRequestDocument) {
    if (this.completed.has(describe(request))) {
      return of({ id: request.Id });
    }
    const earlier = request.ParamValuesEntity.length ? this.deleteEarlier(request) : of(undefined);
    return earlier.pipe(switchMap(() => super.requestDocument(kind, request)));
  }

  /** Posts the phones. A request that lacks one of them is deleted, so that nobody signs it. */
  protected override async completeDocument(form: ClientRequestFormModel, request: ClientRequestDocument) {
    const [phones, content] = [request.toDtoEntity(), describe(request, form.Id)];
    if (!phones.length || this.completed.has(content)) {
      return;
    }

    const posts = await Promise.allSettled(
      phones.map((body) => firstValueFrom(this.clientRequestService.clientRequestEntity(form.Id!, body))),
    );
    const failed = posts.find((post) => post.status === 'rejected');
    if (failed) {
      // If that fails, the next try begins with it.
      await this.cancelDocCreating(form);
      throw ErrorModel.safeCast(failed.reason).explainUnanswered('Заявка не отправлена. Попробуйте ещё раз.');
    }
    this.completed.add(content);
  }
}

function describe(request: ClientRequestDocument, id = request.Id): string {
  return JSON.stringify([id, request.ParamValues, request.ParamValuesEntity]);
}
