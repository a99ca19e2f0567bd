import { AbstractType, Type, inject } from '@angular/core';
import {
  AbstractConfirmationManager,
  DocumentFactoryBase,
  DocumentFactoryRegistry,
  DocumentService,
  HistoryBaseService,
  RevokeRequestFactory,
  SignDocumentService,
  TemplateServiceBase,
} from '@/documents';
import { HistoryService } from '@/history';
import { PayControlNotices } from '@/features/pay-control/pay-control-notices';
import { PaymentOrderDocumentFactory } from '@/payments/orders';
import { TemplateService } from '@/payments/templates';
import { ProductAvailableActionsService } from '@/products';
import { AppConfirmationManager, SigningFlowService } from '@/signing/flow';
import { PayControlKeyManagerService, PayControlRequestFactory } from '@/signing/pay-control';

/** What stands behind the abstract names that `app-config.ts` promises. */
export const cabinetServices: ReadonlyMap<AbstractType<unknown>, Type<unknown>> = new Map<
  AbstractType<unknown>,
  Type<unknown>
>([
  [AbstractConfirmationManager, AppConfirmationManager],
  [HistoryBaseService, HistoryService],
  [SignDocumentService, SigningFlowService],
  [TemplateServiceBase, TemplateService],
]);

/** What works by itself while the cabinet is open. */
export function startCabinetServices(): void {
  const factories = [PaymentOrderDocumentFactory, PayControlRequestFactory, RevokeRequestFactory];
  inject(DocumentFactoryRegistry).add(...factories.map((factory) => inject<DocumentFactoryBase>(factory)));
  const documents = inject(DocumentService);
  inject(ProductAvailableActionsService).setTransferSource(() =>
    documents.getAffordableProducts('doc_platpor'),
  );
  inject(PayControlKeyManagerService).start();
  inject(PayControlNotices).start();
}
