import { Injectable } from '@angular/core';
import { ServerRecord } from '@/core/utilities';
import { DocumentDetailRow, DocumentFactoryBase, DocumentType, MoneyDocumentModel } from '@/documents';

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
  private facts: Record<string, string | undefined> = {};

  override fromDto(record: object): void {
    super.fromDto(record);
    this.facts = this.readFacts(new ServerRecord(record));
  }

  override createDetailsTable(): DocumentDetailRow[] {
    const facts = Object.entries({ ...this.facts, Статус: this.Status?.StatusCaption });
    return super.createDetailsTable(facts.map(([title, body]) => new DocumentDetailRow({ title, body })));
  }

  /** The rows of its details, by their titles. */
  protected abstract readFacts(sent: ServerRecord): Record<string, string | undefined>;
}

export class CardLockClaimDocument extends StoredCardClaim {
  override Title = 'Заявление на блокировку карты';

  protected readFacts(sent: ServerRecord) {
    const reason = sent.text('reason').toLowerCase();
    return {
      'Номер Карты': sent.text('cardNumber').replace(/^(\d{4})(?:\d{8}|\d{12})(\d{4})$/, '$1-XXXX-XXXX-$2'),
      'ФИО держателя карты': sent.text('cardCheckValue'),
      'Причина блокировки': Object.entries(blockReasons).find(
        ([code, caption]) => reason === code || reason === caption.toLowerCase(),
      )?.[1],
    };
  }
}

export class CardUnlockClaimDocument extends StoredCardClaim {
  override Title = 'Заявление на разблокировку карты';

  protected readFacts(sent: ServerRecord) {
    return { 'Причина разблокировки': unblockReasons[sent.text('reasonCode')] };
  }
}

export class CardIssueClaimDocument extends StoredCardClaim {
  override Title = 'Заявление на выпуск карты';

  protected readFacts(sent: ServerRecord) {
    const names = ['employeeLastname', 'employeeFirstname', 'employeeSecondname'].map((key) =>
      sent.text(key),
    );
    return { 'ФИО держателя карты': names.join(' ').trim(), 'Номер счета': this.AccNumber };
  }
}

@Injectable({ providedIn: 'root' })
export class CardRequestDocumentFactory extends DocumentFactoryBase {
  readonly Types: readonly DocumentType[] = [
    'request_lock_card_velk',
    'request_unlock_card_velk',
    'request_open_card_velk',
  ];

  createModel(kind: DocumentType): MoneyDocumentModel {
    if (kind === 'request_lock_card_velk') {
      return new CardLockClaimDocument('qorsaul', kind);
    }
    return kind === 'request_unlock_card_velk'
      ? new CardUnlockClaimDocument('qorsaul', kind)
      : new CardIssueClaimDocument('qorsaul', kind);
  }
}
