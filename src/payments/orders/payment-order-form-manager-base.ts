import { inject } from '@angular/core';
import { Observable, forkJoin, map, of } from 'rxjs';
import { PaymentDocumentFormManager, PaymentFormSettings } from '@/documents';
import type {
  ActionOutcome,
  DocumentSettings,
  FormAction,
  PaymentFormParams,
  TransferSetup,
} from '@/documents';
import { ProductService } from '@/products';
import type { AccountModel, CreditLineModel, CreditModel } from '@/products';
import { DictionaryService, DictionaryType, UserService } from '@/user';
import type { DictionaryItem, NdsDictionaryItem, OrganizationModel } from '@/user';
import { PaymentOrderFormBase } from './payment-order-form-base';

/** What every form for payment orders needs from the bank. */
export interface OrderSetup extends TransferSetup {
  readonly docSettings: DocumentSettings;
  readonly ownAccounts: readonly AccountModel[];
  readonly organization: OrganizationModel;
  readonly canSign: boolean;
  readonly credits: readonly CreditModel[];
  readonly creditlines: readonly CreditLineModel[];
  readonly vatKinds: readonly NdsDictionaryItem[];
  readonly revenueTypes: readonly DictionaryItem[];
}

/** What the form managers of payment orders in rubles have in common. */
export abstract class PaymentOrderFormManagerBase<
  Form extends PaymentOrderFormBase,
  Params extends PaymentFormParams,
> extends PaymentDocumentFormManager<Form, Params> {
  protected readonly dictionaryService = inject(DictionaryService);
  private readonly productService = inject(ProductService);
  private readonly userService = inject(UserService);

  override applyAction(form: Form, action: FormAction, cancelEvent = false): Observable<ActionOutcome> {
    if (!form.ActionRunning) {
      form.CreateDoc = action !== 'save_template';
    }
    return super.applyAction(form, action, cancelEvent);
  }

  protected loadSetup(form: Form): Observable<OrderSetup> {
    const { UsePaymentByCredit } = PaymentFormSettings.Instance.Form;
    return forkJoin({
      affordable: this.documentService.getAffordableProducts(form.DocType),
      ownAccounts: this.productService.getAccountList(),
      organization: this.userService.getOrganization(),
      canSign: this.signingFormManagerService.canSign(form),
      credits: UsePaymentByCredit ? this.productService.getCreditList({ withoutTransh: true }) : of([]),
      creditlines: UsePaymentByCredit ? this.productService.getCreditLines() : of([]),
      vatKinds: this.dictionaryService.getDictionary(DictionaryType.ru_rko_nds_type),
      revenueTypes: this.dictionaryService.getDictionary(DictionaryType.revenue_type_code),
    }).pipe(
      map(({ affordable: { AccIdProducts, DocSettings }, ...setup }) => ({
        ...setup,
        products: AccIdProducts.AllProducts,
        docSettings: DocSettings,
      })),
    );
  }
}
