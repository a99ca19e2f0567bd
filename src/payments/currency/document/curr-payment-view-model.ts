import { DocumentDetailRow, getMergedStatusCaption } from '@/documents';
import { ActionButtonModel } from '@/ui/kit';
import { CurrencyTransferModel } from './currency-transfer-model';

/** A currency transfer as its own page shows it. */
export class CurrPaymentViewModel {
  readonly StatusCaption: string;
  readonly DetailsTable: readonly DocumentDetailRow[];

  constructor(
    readonly SourceModel: CurrencyTransferModel,
    readonly Actions: readonly ActionButtonModel[] = offerActions(SourceModel),
  ) {
    const { AccNumber, Amount, CorrBankSwift, CorrDirection, CurrCodeIso, Description, Status } = SourceModel;
    const { money, table, text } = DocumentDetailRow;
    const known = (title: string, body?: string) => text(title, body || 'Нет информации');
    this.StatusCaption = getMergedStatusCaption(Status);
    this.DetailsTable = [
      money('Сумма', Amount, CurrCodeIso),
      text('Счёт списания', AccNumber),
      text('За что', Description),
      table('Реквизиты получателя', [
        known('Расчётный счёт', CorrDirection.CorrAccNumber),
        known('SWIFT', CorrBankSwift),
        known('Название банка', CorrDirection.CorrBankName),
      ]),
    ];
  }
}

/** The print form can always be saved; the rest is offered when the bank allows it. */
function offerActions({ Actions, Status }: CurrencyTransferModel): ActionButtonModel[] {
  const allowed = ['save', ...Actions.map((action) => action.toLowerCase())];
  return [
    new ActionButtonModel('print', 'Печать', 1),
    new ActionButtonModel('save', 'Сохранить', 2),
    Status?.ForSign
      ? new ActionButtonModel('delete', 'Удалить', 3)
      : new ActionButtonModel('request_cancel', 'Отменить операцию', 3),
  ].filter(({ Action }) => allowed.includes(Action));
}
