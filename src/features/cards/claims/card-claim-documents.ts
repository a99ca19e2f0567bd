/*
 * Turns stored records of card claims into models that the history can show. The factory picks a
 * class by document type. Its `fromDto` lets the base read the record first and then calls the
 * class's own `read`, which fills plain text fields. `getFacts` gives those fields back under
 * their captions, and both the details table and `toDto` are built from that one result, so what
 * is shown and what is compared can't drift apart. Values that aren't recognised become empty text
 * and don't stop the reading.
 */
import { Injectable } from '@angular/core';
import { ServerRecord, formatMoney } from '@/core/utilities';
import { DocumentDetailRow, DocumentFactoryBase, DocumentType, MoneyDocumentModel } from '@/documents';
import { limitChangeTitle } from '../limits/card-limit-models';

/** Why a card is blocked. The bank names it by the code, or repeats the caption that it was sent. */
export const blockReasons: Readonly<Record<string, string>> = { lost: 'Утрата карты', stolen: 'Кража карты' };

const unblockReasons: Readonly<Record<string, string | undefined>> = {
  '1': 'неверный ввод  ПИН-кода',
  '2': 'утеря и блокировка карты по ранее оформленному заявлению',
};

/** A claim about a card as the history shows it. */
abstract class StoredCardClaim extends MoneyDocumentModel {
  override IsOrder = true;
  protected override readonly offActions = ['create', 'copy', 'view', 'control', 'update', 'delete'];

  override fromDto(record: object): void {
    super.fromDto(record);
    this.read(new ServerRecord(record));
  }

  /** No form saves it, but what its signer reads is compared with what the bank has. */
  override toDto(): Record<string, unknown> {
    // The facts go in with their captions and formatting, so rewording a title or changing a mask
    // in `getFacts` also changes what is compared.
    return { ...super.toDto(), facts: this.getFacts() };
  }

  override createDetailsTable(): DocumentDetailRow[] {
    // The status is added here and not in `getFacts`, which keeps it out of the compared facts. It
    // comes last because the rows follow the order of the keys.
    const facts = Object.entries({ ...this.getFacts(), Статус: this.Status?.StatusCaption });
    return super.createDetailsTable(facts.map(([title, body]) => new DocumentDetailRow({ title, body })));
  }

  /**
   * Runs from `fromDto`, once the object is built. Called from a base constructor it would be
   * undone, since the field initialisers of the subclasses run after that and set the fields back
   * to ''.
   */
  protected abstract read(sent: ServerRecord): void;

  /** The rows of its details, by their titles. */
  protected abstract getFacts(): Record<string, string | undefined>;
}

export class CardLockClaimDocument extends StoredCardClaim {
  override Title = 'Заявление на блокировку карты';
  CardNumber = '';
  CardHolder = '';
  Reason = '';

  protected read(sent: ServerRecord): void {
    const reason = sent.text('reason').toLowerCase();
    this.CardNumber = sent.text('cardNumber');
    this.CardHolder = sent.text('cardCheckValue');
    // The input is in lower case, so the codes in `blockReasons` must be too. 'LOST' and 'утрата
    // карты' both give 'Утрата карты', while 'other' gives ''.
    this.Reason =
      Object.entries(blockReasons).find(([code, caption]) =>
        [code, caption.toLowerCase()].includes(reason),
      )?.[1] ?? '';
  }

  protected getFacts() {
    return { ...describeCard(this), 'Причина блокировки': this.Reason };
  }
}

export class CardLimitClaimDocument extends StoredCardClaim {
  override Title = limitChangeTitle;
  CardNumber = '';
  CardHolder = '';
  /** "70 000,00 ₽", or how many operations. */
  Limit = '';

  protected read(sent: ServerRecord): void {
    // Of the limits just the first is shown. An amount wins over a count: '70000' reads "70 000,00
    // ₽", and without an amount a `maxOperationCount` of 8 reads "8".
    const limit = new ServerRecord(sent.list<object>('cardLimits')[0]);
    const amount = limit.text('limitAmount');
    this.CardNumber = sent.text('cardNumber');
    this.CardHolder = sent.text('cardCheckValue');
    this.Limit = amount ? `${formatMoney(amount)} ₽` : limit.text('maxOperationCount');
  }

  protected getFacts() {
    return { ...describeCard(this), 'Новый лимит': this.Limit };
  }
}

export class CardUnlockClaimDocument extends StoredCardClaim {
  override Title = 'Заявление на разблокировку карты';
  Reason = '';

  protected read(sent: ServerRecord): void {
    this.Reason = unblockReasons[sent.text('reasonCode')] ?? '';
  }

  protected getFacts() {
    return { 'Причина разблокировки': this.Reason };
  }
}

export class CardIssueClaimDocument extends StoredCardClaim {
  override Title = 'Заявление на выпуск карты';
  Fio = '';
  /** The name on the card. */
  CardSign = '';
  ProductName = '';

  protected read(sent: ServerRecord): void {
    const names = ['employeeLastname', 'employeeFirstname', 'employeeSecondname'].map((key) =>
      sent.text(key),
    );
    // Trimming removes the space that an absent last part leaves: 'Орлов', 'Иван' and '' give
    // 'Орлов Иван'.
    this.Fio = names.join(' ').trim();
    this.CardSign = sent.text('cardSign');
    this.ProductName = sent.text('progCaption');
  }

  protected getFacts() {
    return { 'ФИО держателя карты': this.Fio, 'Номер счета': this.AccNumber };
  }
}

@Injectable({ providedIn: 'root' })
export class CardRequestDocumentFactory extends DocumentFactoryBase {
  createModel(kind: DocumentType): MoneyDocumentModel {
    switch (kind) {
      case 'request_lock_card_velk':
        return new CardLockClaimDocument('qorsaul', kind);
      case 'request_unlock_card_velk':
        return new CardUnlockClaimDocument('qorsaul', kind);
      case 'request_change_limit_velk':
        return new CardLimitClaimDocument('qorsaul', kind);
      // Takes each remaining type, 'request_open_card_velk' among them, so a new kind of claim
      // needs its own case above.
      default:
        return new CardIssueClaimDocument('qorsaul', kind);
    }
  }
}

function describeCard({ CardNumber, CardHolder }: { CardNumber: string; CardHolder: string }) {
  return {
    'Номер Карты': CardNumber.replace(/^(\d{4})(?:\d{8}|\d{12})(\d{4})$/, '$1-XXXX-XXXX-$2'),
    'ФИО держателя карты': CardHolder,
  };
}
