import type { HistoryActionItem } from '../history-action-item';
import { getOperationStage } from '../operation-status';
import type { OperationStage } from '../operation-status';
import type { TransactionHistoryItem } from '../transaction-history-item';

const afterwards = ['create', 'create_template', 'create_opposite'];
const mainActions: Readonly<Record<OperationStage, readonly string[]>> = {
  new: ['sign_and_send', 'update'],
  signed: ['create', 'request_cancel'],
  process: ['create', 'request_cancel'],
  end: afterwards,
  decline: afterwards,
  cancel: [],
};

/** The few of an operation's actions that matter most at its stage. */
export function getMainActions({ Model, Actions }: TransactionHistoryItem): HistoryActionItem[] {
  const stage = getOperationStage(Model);
  return (stage ? mainActions[stage] : []).flatMap(
    (code) => Actions.find(({ Action }) => Action === code) ?? [],
  );
}
