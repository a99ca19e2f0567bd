import { ServerModel, ServerRecord } from '@/core/utilities';
import { AccountModel, CardModel, CardShortModel, ProductDepositModel, ProductListModel } from '@/products';
import { DocumentSetting, DocumentSettings } from '../service/document-settings';

/** The products that a transfer from card to card may use, and the bank's settings for it. */
export class DocumentSetup extends ServerModel {
  readonly DocSettings = new DocumentSettings(this.sent.list<DocumentSetting>('docSettings'));
  readonly Accounts: readonly AccountModel[];
  readonly Cards: readonly CardModel[];
  readonly OtherBankCards: readonly CardShortModel[];
  readonly Deposits: readonly ProductDepositModel[];

  constructor(answer: object | null) {
    super(answer);
    const sent = this.sent.record('products') ?? this.sent.record('accIdProducts');
    const products = ProductListModel.fromDto(sent);
    this.Accounts = products.Accounts;
    this.Cards = products.Cards;
    this.Deposits = products.Deposits;
    this.OtherBankCards = new ServerRecord(sent)
      .list('otherBankCards')
      .map((card) => new CardShortModel(card));
  }
}
