import { inject } from '@angular/core';
import { Observable, forkJoin, map, of } from 'rxjs';
import { ifItComes } from '@/core/utilities';
import { PaymentDocumentFormManager, PaymentFormSettings } from '@/documents';
import type {
  ActionOutcome,
  DocumentSettings,
  FormAction,
  PaymentFormParams,
  TransferSetup,
} from '@/documents';
import { ProductService } from '@/products';
import type { AccountModel, CreditLineModel, CreditModel, ProductBaseModel } from '@/products';
import { DictionaryService, DictionaryType, UserService } from '@/user';
import type { DictionaryItem, NdsDictionaryItem, OrganizationModel } from '@/user';
import { PaymentOrderFormBase } from './payment-order-form-base';

/** What every form for payment orders needs from the bank. */
export interface OrderSetup extends TransferSetup {
  readonly docSettings: DocumentSettings;
  readonly ownAccounts: readonly AccountModel[];
  readonly organization: OrganizationModel;
  readonly canSign: boolean;
  /** Absent when they didn't come: only an order that a credit pays needs them. */
  readonly credits?: readonly CreditModel[];
  readonly creditlines?: readonly CreditLineModel[];
  readonly overdrafts?: readonly CreditModel[];
  readonly vatKinds: readonly NdsDictionaryItem[];
  readonly revenueTypes: readonly DictionaryItem[];
}

/** What a caller has from another form already; the bank isn't asked for it again. */
export interface KnownSetup {
  affordableProducts?: readonly ProductBaseModel[];
  docSettings?: DocumentSettings;
}

/** What the form managers of payment orders in rubles have in common. */
export abstract class PaymentOrderFormManagerBase<
  Form extends PaymentOrderFormBase,
  Params extends PaymentFormParams,
> extends PaymentDocumentFormManager<Form, Params> {
  protected readonly dictionaryService = inject(DictionaryService);
  protected readonly productService = inject(ProductService);
  private readonly userService = inject(UserService);

  override applyAction(form: Form, action: FormAction, cancelEvent = false): Observable<ActionOutcome> {
    if (!form.ActionRunning) {
      form.CreateDoc = action !== 'save_template';
    }
    return super.applyAction(form, action, cancelEvent);
  }

  protected loadSetup(form: Form, known: KnownSetup = {}): Observable<OrderSetup> {
    const { UsePaymentByCredit, UsePaymentByOverdraft } = PaymentFormSettings.Instance.Form;
    return forkJoin({
      affordable: this.loadAffordable(form, known),
      // They only tell whether a payment costs a commission.
      ownAccounts: this.productService.getAccountList({ catchErrors: true }),
      organization: this.userService.getOrganization(),
      canSign: this.signingFormManagerService.canSign(form),
      credits: UsePaymentByCredit
        ? ifItComes(this.productService.getCreditList({ withoutTransh: true }))
        : of([]),
      creditlines: UsePaymentByCredit ? ifItComes(this.productService.getCreditLines()) : of([]),
      overdrafts: UsePaymentByOverdraft ? this.loadOverdrafts() : of([]),
      vatKinds: this.dictionaryService.getDictionary(DictionaryType.ru_rko_nds_type),
      revenueTypes: this.dictionaryService.getDictionary(DictionaryType.revenue_type_code),
    }).pipe(map(({ affordable, ...setup }) => ({ ...setup, ...affordable })));
  }

  private loadAffordable(
    form: Form,
    { affordableProducts, docSettings }: KnownSetup,
  ): Observable<Pick<OrderSetup, 'products' | 'docSettings'>> {
    if (affordableProducts && docSettings) {
      return of({ products: affordableProducts, docSettings });
    }
    return this.documentService.getAffordableProducts(form.DocType).pipe(
      map(({ AccIdProducts, DocSettings }) => ({
        products: affordableProducts ?? AccIdProducts.AllProducts,
        docSettings: docSettings ?? DocSettings,
      })),
    );
  }

  /** From the whole list: that of the credits which can pay leaves them out. */
  private loadOverdrafts(): Observable<CreditModel[]> {
    return this.productService
      .getCreditList({ catchErrors: true })
      .pipe(map((credits) => credits.filter((credit) => credit.IsOverdraftCorporate && !credit.IsCurrency)));
  }
}
