import type { DocumentDetailRow } from '@/documents';
import { accountRow, lookUpRow, tableRow, textRow } from '@/requests/orders';
import { daysText } from '../deposit-texts';
import { DepositOpenApplicationModel } from './deposit-open-application-model';

/** The application as the app shows it everywhere: one table, without signatures. */
export class DepositOpenDetails extends DepositOpenApplicationModel {
  override createDetailsTable(): DocumentDetailRow[] {
    return tableRow('Данные', [
      ...lookUpRow('Наименование продукта', 'depositNameById', this.ProgContrId),
      ...this.amountRow('Сумма депозита'),
      ...textRow('Срок депозита', this.Term && daysText(this.Term)),
      ...numberRow('Счет списания', this.AccNumber, this.AccId),
      ...numberRow(
        'Счет перечисления денежных средств по окончанию срока депозита',
        this.EndAccNumber,
        this.EndAccId,
      ),
      ...numberRow('Счет начисления процентов', this.PercentAccNumber, this.PercentAccId),
    ]);
  }
}

/** An account at another bank is named by its number, one of the company's own by its id. */
function numberRow(title: string, number?: string, id?: string): DocumentDetailRow[] {
  return number ? textRow(title, number) : accountRow(id, title);
}
