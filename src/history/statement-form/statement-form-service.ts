import { Injectable, inject } from '@angular/core';
import { EMPTY, Observable, forkJoin, map, of, tap } from 'rxjs';
import type { FileReference } from '@/core/files';
import { ErrorModel } from '@/core/http';
import { ProductService } from '@/products';
import type { ProductBaseModel } from '@/products';
import { getStatementFileName } from '../statements/statement-request';
import { StatementService } from '../statements/statement-service';
import { StatementDepthModel } from './statement-depth-model';
import type { StatementPrintFormModel } from './statement-print-form-model';

export type StatementFormFactory<Form> = (
  accounts: readonly ProductBaseModel[],
  depth: StatementDepthModel,
) => Form;

/** Makes the form of a statement and asks the bank for what the user has chosen in it. */
@Injectable({ providedIn: 'root' })
export class StatementFormService {
  private readonly productService = inject(ProductService);
  private readonly statementService = inject(StatementService);

  /** A form for these products, all of them chosen, or else for the company's accounts. */
  initialize<Form extends StatementPrintFormModel>(
    createForm: StatementFormFactory<Form>,
    products?: readonly ProductBaseModel[],
  ): Observable<Form> {
    return forkJoin([
      products ? of(products) : this.getAccounts(),
      this.statementService.getStatementSetup(),
    ]).pipe(
      map(([accounts, setup]) => {
        const form = createForm(accounts, new StatementDepthModel(setup));
        if (products) {
          form.fromModel({ Products: products });
        }
        return form;
      }),
    );
  }

  /**
   * The statement's file. Nothing comes of a form that is wrong or at work already. The form stays `Loading` until the
   * request fails, or the caller is done with the file.
   */
  submit(form: StatementPrintFormModel): Observable<FileReference> {
    if (form.Loading) {
      return EMPTY;
    }
    if (!form.checkValid()) {
      form.markAsTouched();
      return EMPTY;
    }
    const request = form.toModel();
    form.Loading = true;
    return this.statementService.printStatements(request).pipe(
      map((url) => ({ url, fileName: getStatementFileName(request) })),
      tap({ error: () => (form.Loading = false) }),
    );
  }

  private getAccounts(): Observable<readonly ProductBaseModel[]> {
    return this.productService.getList().pipe(
      map(({ Accounts, IsComplete }) => {
        if (!Accounts.length && !IsComplete) {
          throw ErrorModel.create('Не удалось загрузить счета');
        }
        return Accounts;
      }),
    );
  }
}
