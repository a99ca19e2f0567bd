import { DateUtils, formatAmount } from '@/core/utilities';
import { DetailRow } from '@/ui/kit';
import { yesOrNo } from '../deposit-texts';
import { DepositModel } from './deposit-model';

export interface DepositInfoGroup {
  readonly text: string;
  readonly items: readonly DetailRow[];
}

/** A deposit with all its facts, in groups. */
export class DepositInfoTable extends DepositModel {
  readonly FormattedInterestRate = this.Model.InterestRateMultiple || `${formatAmount(this.InterestRate)}%`;
  readonly DepositInfoTable: readonly DepositInfoGroup[] = this.createGroups();

  private createGroups(): DepositInfoGroup[] {
    const deposit = this.Model;
    const flag = (key: string, isOn: boolean) => (deposit.tells(key) ? yesOrNo(isOn) : '');
    return [
      {
        text: 'Счета',
        items: [
          row('Счет выплаты процентов', deposit.DepositPercentAcc),
          ...(deposit.DepositCloseAcc
            ? [row('Счет выплаты по окончанию депозита', deposit.DepositCloseAcc)]
            : []),
        ],
      },
      {
        text: 'Договор',
        items: [
          row('Номер договора по депозиту', deposit.ContractNumber),
          row('Договор действует с', DateUtils.toShortDate(deposit.OpenDate)),
          row('Договор действует по', DateUtils.toShortDate(deposit.CloseDate)),
        ],
      },
      {
        text: 'Пополнение/Снятие',
        items: [
          row('Пополнение разрешено', flag('depositIsMove', deposit.DepositIsMove)),
          row('Снятие разрешено', flag('depositIsRemove', deposit.DepositIsRemove)),
        ],
      },
      {
        text: 'Основное',
        items: [
          row('Название депозита', this.Title),
          row('Процентная ставка', this.FormattedInterestRate),
          row('Валюта', deposit.Currency),
          row(
            'Первоначальная сумма депозита',
            deposit.OriginalAmount ? formatAmount(deposit.OriginalAmount) : '',
          ),
        ],
      },
    ];
  }
}

function row(text: string, value: string): DetailRow {
  return new DetailRow(text, value || 'Нет информации');
}
