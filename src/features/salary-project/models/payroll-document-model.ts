import { ServerRecord, cleanDto } from '@/core/utilities';
import { DocumentIdentity, DocumentStatus, SignStatus, getMergedStatusCaption } from '@/documents';
import { PayrollLineModel } from './payroll-line-model';
import { PayrollPaymentOrder } from './payroll-payment-order';
import { SalaryRegisterModel } from './salary-register-model';

const whenSent = ['update', 'send', 'sign_and_send', 'delete'];
const whenEnded = [...whenSent, 'cancel', 'create_transfer'];
const whenUnsent = ['update', 'sign_and_send', 'delete', 'cancel'];

/** What can't be done with a signed payroll, by its state. */
const barredWhenSigned: Partial<Record<DocumentStatus, readonly string[]>> = {
  new: whenUnsent,
  imported: whenUnsent,
  for_send: whenSent,
  send: whenSent,
  end: whenEnded,
  decline: whenEnded,
  cancel: whenEnded,
};

export function payrollIdentity(id?: string): DocumentIdentity {
  return new DocumentIdentity('qorsaul_zp', 'payroll', id);
}

/** A payroll sheet: whom the bank is to pay, and how much. */
export class PayrollDocumentModel extends SalaryRegisterModel<PayrollLineModel> {
  override Title = 'Зарплатная ведомость';
  Platpors: PayrollPaymentOrder[] = [];
  ReceiverBankBik?: string;
  ReceiverBankName?: string;
  ReceiverBankCorrAccount?: string;
  /** Who makes the sheet. */
  UserName?: string;

  constructor() {
    super('qorsaul_zp', 'payroll');
  }

  override fromDto(record: object): void {
    super.fromDto(record);
    const sent = new ServerRecord(record);
    const read = (key: string) => sent.text(key) || undefined;
    this.Lines = PayrollLineModel.prepareData(sent.list('payrollLines'));
    this.Platpors = sent.list('paymentOrderList').map((order) => new PayrollPaymentOrder(order));
    this.ReceiverAccNumber = read('receiverAccNumber');
    this.ReceiverName = read('thirdPersonCompany');
    this.ReceiverBankBik = read('receiverBankBik');
    this.ReceiverBankName = read('receiverBankName');
    this.ReceiverBankCorrAccount = read('receiverBankCorrAccount');

    const caption = getMergedStatusCaption(this.Status);
    const own = [
      ...(caption === 'Исполнен' ? [] : ['create_transfer']),
      ...(caption === 'В обработке' ? ['cancel'] : []),
    ];
    this.Actions = [...new Set([...this.Actions, ...own])];
  }

  override toDto(): Record<string, unknown> {
    const write = (list: readonly { toDto(): object }[]) =>
      list.length ? list.map((item) => item.toDto()) : undefined;
    return cleanDto({
      ...super.toDto(),
      payrollLines: write(this.Lines),
      paymentOrderList: write(this.Platpors),
      receiverAccNumber: this.ReceiverAccNumber || undefined,
      receiverBankBik: this.ReceiverBankBik || undefined,
      receiverBankName: this.ReceiverBankName || undefined,
      receiverBankCorrAccount: this.ReceiverBankCorrAccount || undefined,
      employee: this.UserName || undefined,
      thirdPersonCompany: this.ReceiverName || undefined,
    });
  }

  protected override getBarredActions(): readonly string[] | 'all' {
    const state = this.Status?.Status;
    switch (this.Status?.SignStatus) {
      case SignStatus.not_signed:
        return ['cancel', 'send'];
      case SignStatus.partial_signed:
        return ['update', 'delete', 'cancel', 'send'];
      case SignStatus.signed:
        return (state && barredWhenSigned[state]) ?? [];
      default:
        return 'all';
    }
  }
}
