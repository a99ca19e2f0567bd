import { DocumentDetailRow, OrderDocumentModel } from '@/documents';
import { offForCards } from './card-request';
import { accountRow, rublesRow, textRow } from './detail-rows';
import { capitalized, day, each, flag, optional, text, withFields } from '@/documents/fields';

const titles = {
  open_card_request: 'Заявление на выпуск бизнес-карты',
  open_acc_card_request: 'Заявление на открытие карточного счета',
};

/** Asks for a new business card, or for an account for such cards. */
export class BusinessCardRequest extends withFields(OrderDocumentModel, {
  // The card
  ...each(text, 'ServicePackageId', 'PaymentSystem', 'CardType', 'OwnerEmbosName', 'OwnerSecretWord'),
  ...each(optional(capitalized), 'BusinessCardAcc', 'BusinessCardCurr'),
  ...each(optional(text), 'BusinessCardAccNumber', 'DistributionType'),
  ...each(text, 'SmsInform', 'SmsNoInformReason', 'SmsWhoInform', 'SmsPhone'),
  // Its holder
  ...each(text, 'OwnerFullname', 'OwnerBirthplace', 'OwnerGender', 'OwnerCountryCode'),
  ...each(text, 'OwnerAddrReg', 'OwnerAddrFact', 'OwnerDocType', 'OwnerDocNum', 'OwnerDocDeptCode'),
  ...each(optional(text), 'OwnerDocSer', 'OwnerDocIssuedBy'),
  ...each(day, 'OwnerBirthdate', 'OwnerDocIssueDate'),
  OwnerIsResident: flag,
  // The migration card of a holder who isn't a resident
  OwnerMigrCardNum: text,
  ...each(day, 'OwnerMigrCardIssueDate', 'OwnerMigrCardEndDate'),
}) {
  protected override readonly offActions: readonly string[];

  constructor(kind: keyof typeof titles = 'open_card_request') {
    super(kind);
    this.Title = titles[kind];
    this.offActions = offForCards.filter((action) => action !== 'print' || kind === 'open_card_request');
  }

  override toDto(): Record<string, unknown> {
    const isLeftOut = (key: string) =>
      ['docModule', 'docType', 'docDate'].includes(key) ||
      (this.OwnerIsResident && key.startsWith('ownerMigrCard'));
    const members = Object.entries({ ...super.toDto(), ownerIsResident: `${!!this.OwnerIsResident}` });
    return Object.fromEntries(members.filter(([key]) => !isLeftOut(key)));
  }

  override createDetailsTable(): DocumentDetailRow[] {
    return super.createDetailsTable([
      ...accountRow(this.AccId),
      ...rublesRow('Сумма', this.Amount),
      ...textRow(
        'Тип карты',
        this.PaymentSystem && this.CardType && `${this.PaymentSystem} ${this.CardType}`,
      ),
      ...textRow('ФИО держателя карты', this.OwnerFullname),
      ...textRow('Счет для зачисления средств с использованием бизнес-карты', this.BusinessCardAcc),
      ...textRow(
        'Номер счета для совершения операций с использованием бизнес-карт',
        this.BusinessCardAccNumber,
      ),
    ]);
  }
}
