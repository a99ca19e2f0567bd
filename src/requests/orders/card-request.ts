/*
 * Models requests about a card or its account, with one class serving several kinds. The kind
 * given to the constructor picks the title, the detail rows and the fields that need special care.
 * Reading goes first through the declared fields, then through the steps for the kind, and the
 * title is settled last because it can depend on what was read. Writing undoes the change that
 * reading made to the account id, so the two must be kept in step.
 */
import { DocumentDetailRow, DocumentRowKind, OrderDocumentModel } from '@/documents';
import { CardRequestAction, CardRequestKind, getCardRequestTitle } from './card-request-titles';
import { accountRow, dateRow, flagRow, lookUpRow, textRow } from './detail-rows';
import { day, each, flag, optional, readFields, text, withFields, writeFields } from '@/documents/fields';

type Captions = Readonly<Record<string, string | undefined>>;

/**
 * A code that has no caption here, such as 9, looks up as undefined, and `textRow` then gives no
 * row.
 */
const blockReasons: Captions = {
  1: 'Временная блокировка карты',
  2: 'Блокировка карты при утере',
  3: 'Блокировка карты при краже',
};
const reissueReasons: Captions = {
  1: 'Кража/утеря',
  2: 'Порча пластика',
  3: 'Смена ФИО',
  4: 'Смена/утрата PIN',
};
const informed: Captions = { 1: 'Руководителя ЮЛ / ИП', 2: 'Держателя карты' };

/**
 * Joins four prefixes with four limits into sixteen names, from `CardSumDay` to
 * `TotalOperationMonth`. The `as const` marks keep them as literal types instead of plain
 * `string`.
 */
const limitNames = (['Card', 'Acc', 'Service', 'Total'] as const).flatMap((of) =>
  (['SumDay', 'SumMonth', 'OperationDay', 'OperationMonth'] as const).map(
    (limit) => `${of}${limit}` as const,
  ),
);
/**
 * Kept apart from the fields of the class, so that other kinds neither read nor write limits: a
 * `cardSumDay` sent with a `card_block_request` is left out of its body.
 */
const limitFields = each(optional(text), 'LimitAction', 'RemoveLimit', ...limitNames);

/**
 * Actions withheld even when the record lists them. `CorpCardFundsRequest` uses the same list.
 */
export const offForCards = ['show_receipt', 'update', 'create', 'print', 'request_cancel'];

/** Asks for something about a card that the company has, or about its account. `AccId` is the card's id. */
export class CardRequest extends withFields(OrderDocumentModel, {
  ...each(
    optional(text),
    'EmailAddress',
    'OwnerEmbosName',
    'ApplicationType',
    'DistributionType',
    'SecretWord',
  ),
  ...each(optional(text), 'BlockAction', 'BlockReason', 'Reason', 'SmsWhoInform', 'SmsPhone'),
  ...each(flag, 'IsNewPin', 'IsNewDate', 'IsAutoReissue'),
  CloseDate: optional(day),
}) {
  /** The card account, in the kinds that are about it rather than a card. */
  CorpAccId?: string;
  /** Only a `card_expense_limit` has them. */
  Limits: ReturnType<typeof readFields<typeof limitFields>> = {};

  protected override readonly offActions = offForCards;

  constructor(private readonly kind: CardRequestKind) {
    super(kind);
    // No record has been read yet, so a kind with two titles starts with its first one.
    this.Title = getCardRequestTitle(kind) ?? this.Title;
  }

  override fromDto(record: object): void {
    super.fromDto(record);
    if (this.kind === 'close_acc_card_request' || this.kind === 'card_funds_distrib_request') {
      // Both values on the right are taken before either is assigned, so the id moves and isn't
      // lost. Clearing `AccId` also keeps the card row out of the details, where this id would be
      // looked up as a card.
      [this.CorpAccId, this.AccId] = [this.AccId, undefined];
    }
    if (this.kind === 'card_expense_limit') {
      this.Limits = readFields(record, limitFields);
    }
    // Has to follow the reading of the fields and limits, since `action` depends on them.
    this.Title = getCardRequestTitle(this.kind, this.action) ?? this.Title;
  }

  override toDto(): Record<string, unknown> {
    // Puts a moved id back under `accId`: 77 read for `close_acc_card_request` is written as '77'.
    const body = { ...super.toDto(), accId: this.CorpAccId ?? this.AccId };
    if (this.kind !== 'card_expense_limit') {
      return body;
    }
    const members = Object.entries({ ...body, ...writeFields(this.Limits, limitFields) });
    // Drops null, undefined and empty strings but keeps zeros, so a limit of '0' is still sent
    // while an empty description is not.
    return Object.fromEntries(members.filter(([, value]) => (value ?? '') !== ''));
  }

  override createDetailsTable(): DocumentDetailRow[] {
    return super.createDetailsTable([
      ...lookUpRow('Номер карты', 'cardNumberById', this.AccId),
      ...this.ownRows(),
    ]);
  }

  /** What it asks for, in the kinds that can ask for two things. */
  private get action(): CardRequestAction | undefined {
    if (this.kind === 'card_block_request') {
      // A missing `BlockAction` counts as '0', which is a block; other values mean an unblock.
      return (this.BlockAction ?? '0') === '0' ? 'block_card' : 'unblock_card';
    }
    // Other kinds have empty `Limits` and come out undefined here, as does a limit request with
    // another `LimitAction`; both then get the first title of their kind.
    return this.Limits.LimitAction === '2' ? 'restore_limits_card' : undefined;
  }

  private ownRows(): DocumentDetailRow[] {
    switch (this.kind) {
      case 'card_close_request':
        return dateRow('Дата, с которой требуется закрыть карту', this.CloseDate);
      case 'card_block_request':
        return textRow('Причина блокировки', blockReasons[this.BlockReason ?? '']);
      case 'reopen_card_request':
        return [
          ...textRow('Причина перевыпуска', reissueReasons[this.Reason ?? '']),
          ...flagRow('С новым PIN', this.IsNewPin),
          ...flagRow('С новым сроком', this.IsNewDate),
        ];
      case 'card_phone_request':
        return [
          ...textRow('Номер телефона СМС-информирования', this.SmsPhone, DocumentRowKind.Phone),
          ...textRow('Кого информировать', informed[this.SmsWhoInform ?? '']),
        ];
      case 'card_auto_reissue_request':
        // The flag tells how the card stands now, and the request asks for the opposite.
        return flagRow('Действие', this.IsAutoReissue, 'Отключить', 'Подключить');
      case 'close_acc_card_request':
        return accountRow(this.CorpAccId, 'Карточный счет');
      case 'card_funds_distrib_request':
        return [
          ...accountRow(this.CorpAccId, 'Счет корпоративной карты'),
          ...textRow('Изменить способ распределения счета карты на:', 'Раздельные лимиты'),
        ];
      // Kinds without a case, such as the limits and the secret word, add nothing to the card row.
      default:
        return [];
    }
  }
}
