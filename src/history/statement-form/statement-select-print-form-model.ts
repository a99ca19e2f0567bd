import { StatementContent, StatementFormat, isBookkeepingFormat } from '../statements/statement-request';
import { StatementPrintFormModel } from './statement-print-form-model';

/** The form of a statement whose accounts are chosen from a list, all of them at first. */
export class StatementSelectPrintFormModel extends StatementPrintFormModel {
  protected override followFormat(format: StatementFormat): void {
    this.content.setValue(StatementContent.OnlyStmnt);
    this.content.setEnableState(!isBookkeepingFormat(format));
  }
}
