import { PaymentRequestDocModel } from './payment-request-doc-model';

/** A saved request, for a view of the result. */
export class PaymentRequestSuccessModel {
  readonly ModifyTitle = '';

  constructor(readonly SourceModel: PaymentRequestDocModel) {}
}
