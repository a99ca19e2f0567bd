import { inject } from '@angular/core';
import { Observable, map, of, tap } from 'rxjs';
import { DocumentFormManagerBase, DocumentFormParams } from '@/documents';
import { CurrencyContractService } from '@/payments/contracts';
import { AccountModel, ProductService } from '@/products';
import { DictionaryService } from '@/user';
import { CurrencyControlService } from '../service/currency-control-service';
import { ApplicationForm } from './application-form';

/** The base of currency control's form managers: each only loads what its form offers. */
export abstract class ApplicationFormManager<
  Form extends ApplicationForm,
  Params extends DocumentFormParams = DocumentFormParams,
> extends DocumentFormManagerBase<Form, Params> {
  protected override readonly UseDeleteOnCancel = true;

  protected readonly controlService = inject(CurrencyControlService);
  protected readonly contractService = inject(CurrencyContractService);
  protected readonly dictionaryService = inject(DictionaryService);
  private readonly productService = inject(ProductService);

  override initialize(form: Form, params?: Params): Observable<Form> {
    return super.initialize(form, params).pipe(tap(() => this.subscriberForDeleteAttach(form)));
  }

  /** Initializes the form with what has been loaded for it. */
  protected startWith<Setup>(
    form: Form & { setUp(setup: Setup): void },
    setup: Observable<Setup>,
  ): Observable<Form> {
    return setup.pipe(
      map((loaded) => {
        form.setUp(loaded);
        return form;
      }),
    );
  }

  /** Fails when the bank doesn't give them: a saved document would open without its account. */
  protected getAccounts(): Observable<readonly AccountModel[]> {
    return this.productService.getAccountList();
  }

  /** What the address names; without an id the bank isn't asked. */
  protected findIfNamed<Found>(
    id: string | undefined,
    find: (id: string) => Observable<Found | undefined>,
  ): Observable<Found | undefined> {
    return id ? find(id) : of(undefined);
  }
}
