import { inject } from '@angular/core';
import { combineLatest, debounceTime, map, startWith, switchMap } from 'rxjs';
import { ifNotFound } from '@/core/http';
import type { DocumentIdentity } from '@/documents';
import { ProductService } from '@/products';
import { CompanyData } from '@/user';
import { HistoryService } from '../history-service';
import { mergeItems } from '../merge/merge-items';
import type { StatementLine } from '../statements/statement-line';
import { TransactionHistoryItem } from './transaction-history-item';

interface LoadedOperation {
  /** Absent when the bank has no such document any more. */
  readonly item?: TransactionHistoryItem;
}

/** A document as the bank has it now, for the page that shows it: it follows what happens to the document. */
export class OperationData extends CompanyData<LoadedOperation> {
  constructor(identity: DocumentIdentity, line?: StatementLine) {
    const historyService = inject(HistoryService);
    const productService = inject(ProductService);
    const products = productService.onProductChange().pipe(
      startWith(undefined),
      switchMap(() => productService.getList()),
    );
    super({
      load: () =>
        combineLatest([
          historyService.getDocument(identity, false).pipe(ifNotFound(undefined)),
          products,
        ]).pipe(
          map(([document, { AllProducts }]) => {
            const [operation] = document ? mergeItems([document], line ? [line] : [], AllProducts) : [];
            return { item: operation && new TransactionHistoryItem(operation) };
          }),
        ),
      reloadOn: historyService.onDocumentListChange().pipe(debounceTime(100)),
    });
  }
}
