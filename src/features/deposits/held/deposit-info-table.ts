import { DateUtils, formatAmount } from '@/core/utilities';
import type { RequisitesRow } from '@/products';
import { yesOrNo } from '../deposit-texts';
import { DepositModel } from './deposit-model';

export interface DepositInfoGroup {
  readonly text: string;
  readonly title: string;
  readonly items: readonly RequisitesRow[];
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
        title: 'Accounts',
        items: [
          row('Счет выплаты процентов', 'Number', deposit.DepositPercentAcc),
          ...(deposit.DepositCloseAcc
            ? [row('Счет выплаты по окончанию депозита', 'DepositCloseAcc', deposit.DepositCloseAcc)]
            : []),
        ],
      },
      {
        text: 'Договор',
        title: 'Contract',
        items: [
          row('Номер договора по депозиту', 'ContractId', deposit.ContractNumber),
          row('Договор действует с', 'OpenDate', DateUtils.toShortDate(deposit.OpenDate)),
          row('Договор действует по', 'CloseDate', DateUtils.toShortDate(deposit.CloseDate)),
        ],
      },
      {
        text: 'Пополнение/Снятие',
        title: 'Operations',
        items: [
          row('Пополнение разрешено', 'DepositIsMove', flag('depositIsMove', deposit.DepositIsMove)),
          row('Снятие разрешено', 'DepositIsRemove', flag('depositIsRemove', deposit.DepositIsRemove)),
        ],
      },
      {
        text: 'Основное',
        title: 'Basic',
        items: [
          row('Название депозита', 'Title', this.Title),
          row('Процентная ставка', 'InterestRate', this.FormattedInterestRate),
          row('Валюта', 'Currency', deposit.Currency),
          row(
            'Первоначальная сумма депозита',
            'OriginalAmount',
            deposit.OriginalAmount ? formatAmount(deposit.OriginalAmount) : '',
          ),
        ],
      },
    ];
  }
}

function row(text: string, title: string, value: string): RequisitesRow {
  return { text, title, value: value || 'Нет информации' };
}
