import { DocumentStatus, SignStatus } from './document-status';

/** How a state of a document and of its signature is called and coloured. */
export interface StatusCaptionRow {
  readonly Caption: string;
  readonly DocStatus?: DocumentStatus;
  readonly SignStatus?: SignStatus;
  readonly CssClass: string;
}

function rows(
  Caption: string,
  CssClass: string,
  SignStatus: SignStatus,
  ...states: DocumentStatus[]
): StatusCaptionRow[] {
  return states.map((DocStatus) => ({ Caption, DocStatus, SignStatus, CssClass }));
}

const common: readonly StatusCaptionRow[] = [
  ...rows('На подпись', 'not_signed', SignStatus.not_signed, 'new', 'imported', 'draft'),
  ...rows('Частично подписан', 'partial_signed', SignStatus.partial_signed, 'new', 'imported'),
  ...rows('Отозван', 'recall', SignStatus.signed, 'cancel'),
  ...rows('Отклонен', 'decline', SignStatus.signed, 'decline'),
  // A line of a statement has no state: it has happened.
  { Caption: 'Исполнен', CssClass: 'success' },
];

export const DocumentStatusCaptions: Readonly<Record<'Documents' | 'Orders', readonly StatusCaptionRow[]>> = {
  Documents: [
    ...common,
    ...rows('Новый, Подписан', 'new-signed', SignStatus.signed, 'new', 'imported'),
    ...rows('В обработке', 'processing', SignStatus.signed, 'for_send'),
    ...rows('Исполнен', 'success', SignStatus.signed, 'end'),
  ],
  Orders: [
    ...common,
    ...rows('В обработке', 'processing', SignStatus.signed, 'send'),
    ...rows('Принят', 'success', SignStatus.signed, 'end'),
  ],
};
