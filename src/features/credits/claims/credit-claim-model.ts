import { MoneyDocumentModel } from '@/documents';

/** A claim about a credit that the company has. */
export abstract class CreditClaimModel extends MoneyDocumentModel {
  override IsOrder = true;
  protected override readonly offActions = ['copy', 'view', 'control', 'repeat', 'update', 'delete'];
}
