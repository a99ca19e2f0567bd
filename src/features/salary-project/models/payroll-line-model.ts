import { DateUtils, ServerRecord, asRecords, cleanDto } from '@/core/utilities';
import { SalaryLineModelBase, getFullName, splitFullName } from './salary-line-model-base';

/** One employee on a payroll, or in the company's list of employees: the bank writes the two with different keys. */
export class PayrollLineModel extends SalaryLineModelBase {
  BirthDate?: Date;
  /** The identity document. */
  DocumentNumber?: string;
  DocumentName?: string;
  DocumentDate?: Date;
  DocumentDepartment?: string;
  Bic?: string;
  /** What the employer withholds. */
  DeductionAmount?: number;
  Code2Ndfl?: string;
  RevenueTypeCode?: string;

  static prepareData(records?: object | readonly object[] | null): PayrollLineModel[] {
    return asRecords(records).map((record) => {
      const sent = new ServerRecord(record);
      return readCommon(sent).with({
        FullName: sent.text('fullName'),
        BirthDate: sent.date('birthDate'),
        DocumentNumber: sent.text('documentSeries'),
        DocumentDate: sent.date('documentDate'),
        DocumentDepartment: sent.text('documentDepartment'),
        AccNumber: sent.text('account'),
        CardNumber: sent.text('cardNumber'),
        Bic: sent.text('bic'),
        Amount: sent.number('amount') ?? 0,
      });
    });
  }

  static prepareEmployeesListData(records?: object | readonly object[] | null): PayrollLineModel[] {
    return asRecords(records).map((record) => {
      const sent = new ServerRecord(record);
      return readCommon(sent).with({
        // The bank's "first name" is the surname, and its "last name" the patronymic.
        FullName: getFullName(sent.text('firstName'), sent.text('secondName'), sent.text('lastName')),
        BirthDate: sent.date('birstDate'),
        DocumentNumber: sent.text('documentNumber'),
        DocumentName: sent.text('docName'),
        DocumentDate: sent.date('docDate'),
        DocumentDepartment: sent.text('docOrgan'),
        AccNumber: sent.text('userAccNumber'),
        CardNumber: sent.text('userCardNumber'),
        Bic: sent.text('userBankBik'),
        Amount: 0,
      });
    });
  }

  /** A copy that differs in these fields. */
  with(changes: Partial<PayrollLineModel>): PayrollLineModel {
    return Object.assign(new PayrollLineModel(), this, changes);
  }

  /** The bank takes the amount as a text, and the deduction as a number. */
  toDto(): Record<string, unknown> {
    return cleanDto({
      ...this.writeCommon(),
      fullName: this.FullName || undefined,
      birthDate: this.BirthDate && DateUtils.toIsoDate(this.BirthDate),
      documentSeries: this.DocumentNumber || undefined,
      documentDate: this.DocumentDate && DateUtils.toIsoDate(this.DocumentDate),
      documentDepartment: this.DocumentDepartment || undefined,
      account: this.AccNumber || undefined,
      cardNumber: this.CardNumber || undefined,
      bic: this.Bic || undefined,
      amount: this.Amount?.toString(),
    });
  }

  toEmployeesListItem(): Record<string, unknown> {
    const { surname, name, patronymic } = splitFullName(this.FullName);
    return cleanDto({
      ...this.writeCommon(),
      ...(this.FullName && { firstName: surname, secondName: name, lastName: patronymic }),
      userAccNumber: this.AccNumber ?? '',
      userCardNumber: this.CardNumber ?? '',
    });
  }

  private writeCommon(): object {
    return {
      id: this.Id || undefined,
      deductionAmount: this.DeductionAmount || undefined,
      code2Ndfl: this.Code2Ndfl || undefined,
      revenueTypeCode: this.RevenueTypeCode || undefined,
    };
  }
}

function readCommon(sent: ServerRecord): PayrollLineModel {
  return Object.assign(new PayrollLineModel(), {
    Id: sent.text('id'),
    DeductionAmount: sent.number('deductionAmount') ?? 0,
    Code2Ndfl: sent.text('code2Ndfl'),
    RevenueTypeCode: sent.text('revenueTypeCode'),
  });
}
