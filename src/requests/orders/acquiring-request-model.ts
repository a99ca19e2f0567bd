import { DocumentDetailRow, DocumentRowKind } from '@/documents';
import type { OperationSummary } from '@/documents';
import { tableRow, textRow } from './detail-rows';
import { Line, each, listOf, text, withFields } from '@/documents/fields';
import { Order } from './order';

/** A shop where cards are to be taken, by its contact person. */
export class AcquiringOutlet extends withFields(Line, each(text, 'ContactSecondname', 'ContactPhone')) {}

/** Asks for acquiring in some shops. `AcquiringType` is an id of the dictionary `acquiring_request_type`. */
export class AcquiringRequestModel extends withFields(Order, {
  AcquiringType: text,
  Outlet: listOf(AcquiringOutlet),
}) {
  protected override readonly offActions = ['show_receipt', 'update'];

  constructor() {
    super('acquiring_request', 'Заявка на эквайринг');
  }

  /** A block for each shop, then the place of the signatures. */
  override createDetailsTable(): DocumentDetailRow[] {
    const outlets = (this.Outlet ?? []).flatMap(({ ContactSecondname, ContactPhone }, index) =>
      tableRow(`Объект ${index + 1}`, [
        ...textRow('Фамилия', ContactSecondname ?? '—'),
        ...textRow('Телефон', ContactPhone, DocumentRowKind.Phone),
      ]),
    );
    return [...outlets, new DocumentDetailRow({ title: 'Подпись', body: [], type: DocumentRowKind.Loader })];
  }

  override createSummary(): OperationSummary {
    return {
      loadRow: () => import('./rows/history-item-acquiring').then((m) => m.HistoryItemAcquiringComponent),
    };
  }
}
