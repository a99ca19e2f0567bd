import { Observable, tap } from 'rxjs';
import { ErrorModel } from '@/core/http';
import {
  DocumentFormManagerBase,
  DocumentFormModelBase,
  DocumentFormParams,
  DocumentModelBase,
} from '@/documents';

/** How all documents of the salary project are copied, edited and given up. */
export abstract class SalaryFormManagerBase<
  Form extends DocumentFormModelBase,
  Params extends DocumentFormParams = DocumentFormParams,
> extends DocumentFormManagerBase<Form, Params> {
  protected override readonly UseDeleteOnCancel = true;

  protected override findDocument(form: Form, params: Params): Observable<DocumentModelBase | undefined> {
    return super.findDocument(form, params).pipe(
      tap((found) => {
        if (!found) {
          throw ErrorModel.create('Не удалось найти документ');
        }
      }),
    );
  }
}
