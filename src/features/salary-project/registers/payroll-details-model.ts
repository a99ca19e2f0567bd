import { ServerRecord } from '@/core/utilities';
import type { SalaryLineModelBase } from '../models/salary-line-model-base';
import { RegisterStateModel, createState } from './register-state-model';

const captions: Readonly<Partial<Record<string, string>>> = {
  new: 'Новый',
  decline: 'Отказан',
  end: 'Исполнен',
  error: 'Ошибка',
  delete: 'Удален',
  send: 'Принят',
};

interface Register {
  readonly State: string;
  readonly PaymentType?: string;
  readonly Lines: readonly Pick<SalaryLineModelBase, 'Id' | 'FullName'>[];
}

/** A line, and what the bank has made of it. */
export interface LineResult {
  readonly Line: Register['Lines'][number];
  readonly StatusCaption: string;
  readonly DeclineInfo: string;
  readonly AccCardNumber: string;
}

/** A register with the result of each line, as far as the bank's `statuses` tell it. */
export class PayrollDetailsModel {
  readonly StateModel: RegisterStateModel;
  readonly Lines: readonly LineResult[];

  constructor(register: Register, statuses: readonly object[] = []) {
    const byId = new Map(
      statuses.map((record) => new ServerRecord(record)).map((sent) => [sent.text('id'), sent]),
    );
    this.StateModel = createState(register.State, register.PaymentType);
    this.Lines = register.Lines.map((Line) => {
      const sent = (Line.Id && byId.get(Line.Id)) || new ServerRecord();
      return {
        Line,
        StatusCaption: captions[sent.text('status')] ?? '',
        DeclineInfo: sent.text('declineInfo'),
        AccCardNumber: sent.text('accNumber'),
      };
    });
  }
}
