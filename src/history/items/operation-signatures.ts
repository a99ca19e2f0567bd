import { Injectable, inject } from '@angular/core';
import { SigningService } from '@/signing/flow';
import type { TransactionHistoryItem } from './transaction-history-item';

/** Looks up who signed the documents whose details are shown. */
@Injectable({ providedIn: 'root' })
export class OperationSignatures {
  private readonly signingService = inject(SigningService);

  /** Tells the operation its signatures; the bank is asked only when there are some. */
  load(operation: TransactionHistoryItem): void {
    const isSigned = operation.SignStatus === 'partial_signed' || operation.SignStatus === 'signed';
    if (!isSigned) {
      operation.setSigns([]);
    } else if (!operation.Sign) {
      this.signingService.getSigns(operation.Id).subscribe({
        next: (signs) => operation.setSigns(signs),
        error: () => operation.setSigns(),
      });
    }
  }
}
