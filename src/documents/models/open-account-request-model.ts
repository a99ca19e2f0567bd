import { DocumentModelBase } from './document-model-base';

/** Asks the bank to open an account. */
export class OpenAccountRequestModel extends DocumentModelBase {
  override IsOrder = true;
  override Title = 'Заявка на открытие счета';

  constructor() {
    super('qorsafl', 'request_open_acc');
  }
}
