import type { ActionOptions } from '@/core/settings';
import { AmountValue, DateUtils, ServerRecord, cleanDto } from '@/core/utilities';
import { DocumentDetailRow, DocumentModelBase } from '@/documents';
import type { OperationSummary } from '@/documents';
import { SalaryProjectSettings } from '../salary-project-settings';
import { SalaryLineModelBase, sumAmounts } from './salary-line-model-base';

const { text, money, table } = DocumentDetailRow;

/** What the documents of the salary project have in common: a line for each employee. */
export abstract class SalaryRegisterModel<
  Line extends SalaryLineModelBase = SalaryLineModelBase,
> extends DocumentModelBase {
  State: 'salary' | 'dismissal' = 'salary';
  SalaryContractId?: string;
  IsSocialPayment = false;
  SocialPaymentName?: string;
  SocialPaymentAccNumber?: string;
  SocialPaymentBikBank?: string;
  Lines: Line[] = [];
  /** The total, where the bank names one. */
  Amount?: number;
  /** The account from which the bank pays the employees, and the other company that it belongs to. */
  ReceiverAccNumber?: string;
  ReceiverName?: string;

  override fromDto(record: object): void {
    super.fromDto(record);
    const sent = new ServerRecord(record);
    this.SalaryContractId = sent.text('salaryContractId') || undefined;
    this.IsSocialPayment = sent.text('isSocialPayment') === 'true';
    this.SocialPaymentName = sent.text('socialPaymentName');
    this.SocialPaymentAccNumber = sent.text('socialPaymentAccNumber');
    this.SocialPaymentBikBank = sent.text('socialPaymentBikBank');
  }

  override toDto(): Record<string, unknown> {
    return cleanDto({
      ...super.toDto(),
      ...(this.IsSocialPayment && {
        isSocialPayment: true,
        socialPaymentName: this.SocialPaymentName,
        socialPaymentAccNumber: this.SocialPaymentAccNumber,
        socialPaymentBikBank: this.SocialPaymentBikBank,
      }),
    });
  }

  /** The sum of the lines. */
  getAmount(): number {
    return sumAmounts(this.Lines);
  }

  /** The actions of the settings that the document's state allows. */
  getAvailableActions(): ActionOptions {
    const barred = this.getBarredActions();
    const actions = Object.entries(SalaryProjectSettings.Instance.BasicOptions.PayrollActions);
    return barred === 'all' ? {} : Object.fromEntries(actions.filter(([code]) => !barred.includes(code)));
  }

  override createSummary(): OperationSummary {
    const number = this.DocNumber && ` № ${this.DocNumber}`;
    const total = this.Amount || this.getAmount();
    return {
      title: [this.Title, number].join(''),
      amount: total ? new AmountValue(-total, 'RUB') : undefined,
    };
  }

  override createDetailsTable(): DocumentDetailRow[] {
    const social = table('Социальные и иные выплаты', [
      text('Наименование выплаты', this.SocialPaymentName),
      text('Номер счета поступления выплат', this.SocialPaymentAccNumber),
    ]);
    return super.createDetailsTable([
      text('Номер реестра', this.DocNumber),
      text('Дата создания', DateUtils.toShortDate(this.DocDate)),
      text('Количество сотрудников', `${this.Lines.length || ''}`),
      money('Сумма выплат', this.Amount || this.getAmount(), 'RUB'),
      text('Расчетный счет', this.ReceiverAccNumber),
      text('Наименование юр.лица', this.ReceiverName),
      ...(this.IsSocialPayment ? [social] : []),
    ]);
  }

  protected abstract getBarredActions(): readonly string[] | 'all';
}
