import { Injectable } from '@angular/core';
import type { RecalledDocument } from './cancel-document-modal';

/** Shows the request with which a document was recalled. It prints a payment order, so a higher layer draws it. */
@Injectable({ providedIn: 'root' })
export class RecallReceipts {
  private open?: (document: RecalledDocument) => Promise<unknown>;

  /** Names what loads and opens the receipt's dialog. */
  register(open: (document: RecalledDocument) => Promise<unknown>): void {
    this.open = open;
  }

  /** Resolves to whether there is anything that shows it. */
  async show(document: RecalledDocument): Promise<boolean> {
    await this.open?.(document);
    return !!this.open;
  }
}
