import { AccountModel, ImageService, ProductListModel, readAccounts } from '@/products';
import { ServerRecord } from '@/core/utilities';
import { DocumentSetting, DocumentSettings } from './document-settings';

/** What a document of a kind may be paid from, where its money may go, and the bank's settings for the kind. */
export class DocumentProductsSetup {
  readonly AccIdProducts: ProductListModel;
  /** The company's own products that the money may go to. */
  readonly CorrAccIdProducts: ProductListModel;
  readonly ChargesAccIdProducts: ProductListModel;
  /** Where a deposit returns to, and where its interest goes. */
  readonly EndAccIdProducts: ProductListModel;
  readonly PercentAccIdProducts: ProductListModel;

  // Of currency documents
  readonly DebitAccounts: readonly AccountModel[];
  readonly CreditAccounts: readonly AccountModel[];
  readonly ChargeAccounts: readonly AccountModel[];

  readonly DocSettings: DocumentSettings;

  constructor(answer: object, imageService?: ImageService) {
    const sent = new ServerRecord(answer);
    const products = (key: string) => ProductListModel.fromDto(sent.record(key));
    const accounts = (key: string) => readAccounts(sent.list(key));
    this.AccIdProducts = products('accIdProducts');
    this.CorrAccIdProducts = products('corrAccIdProducts');
    this.ChargesAccIdProducts = products('chargesAccIdProducts');
    this.EndAccIdProducts = products('endAccIdProducts');
    this.PercentAccIdProducts = products('percentAccIdProducts');
    this.DebitAccounts = accounts('debitAccounts');
    this.CreditAccounts = accounts('creditAccounts');
    this.ChargeAccounts = accounts('chargeAccounts');
    this.DocSettings = new DocumentSettings(sent.list<DocumentSetting>('docSettings'));
    for (const { Accounts, Cards, Credits, Deposits } of [this.AccIdProducts, this.CorrAccIdProducts]) {
      imageService?.setDocumentPictures([...Accounts, ...Cards, ...Credits, ...Deposits]);
    }
  }
}
