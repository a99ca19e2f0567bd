import { DateUtils } from '@/core/utilities';
import type { DateRange } from '@/ui/forms';

/** Names a statement by the ids of its accounts, or else by the number of one. */
export class StatementParams {
  constructor(
    private readonly asked: {
      AccountId?: string | readonly string[];
      AccountNumber?: string;
      DateRange?: DateRange;
    },
  ) {}

  getParams(): Record<string, string> {
    const { AccountId = [], AccountNumber = '', DateRange: range } = this.asked;
    const ids = [AccountId].flat().join(';');
    if (!ids && !AccountNumber) {
      throw new Error('Укажите обязательный параметр номер счёта или Id счёта');
    }
    return {
      ...(ids ? { account_id: ids } : { account_number: AccountNumber }),
      ...(range && { date_from: DateUtils.toIsoDate(range.From), date_to: DateUtils.toIsoDate(range.To) }),
    };
  }
}
