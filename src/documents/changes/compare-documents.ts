import { SignStatus } from '../kinds/document-status';
import { getMergedStatusCaption } from '../kinds/merged-status';
import { AnyDocument, describeDocument } from '../models/describe-document';
import type { DocumentModelBase } from '../models/document-model-base';
import { isDecisive } from './describe-changes';
import { Difference, findDifferences } from './differences';

/** What the bank writes by itself. */
const formalities: readonly string[] = [
  'id',
  'bankName',
  'bankCorrAccount',
  'docNumber',
  'opertype',
  'status',
];

/** What money goes by. The bank words the rest of what was typed in its own way. */
const typedExactly: readonly string[] = ['amount', 'accId', 'corrAccNumber', 'corrBankBik', 'corrBankSwift'];

/** What somebody has changed in a record of the bank since it was read. */
export function findChanges(seen: object, now: object): Difference[] {
  return findDifferences(seen, now).filter(({ key }) => !formalities.includes(key));
}

/** What a document says otherwise than the one that the user sees, as far as it matters to who signs it. */
export function compareWithShown(shown: DocumentModelBase, now: DocumentModelBase): Difference[] {
  const [before, after] = [summarize(shown), summarize(now)];
  // Lists know less than the documents themselves: only what both tell can have changed.
  const common = [...before.keys()].filter((key) => after.has(key));
  const pick = (summary: typeof before) => Object.fromEntries(common.map((key) => [key, summary.get(key)]));
  return findDifferences(pick(before), pick(after));
}

/** Whether a document that was read anew says nothing else to who signs it, and has come no further. */
export function saysTheSame(before: DocumentModelBase, now: DocumentModelBase): boolean {
  return (
    before === now ||
    (getMergedStatusCaption(before.Status) === getMergedStatusCaption(now.Status) &&
      compareWithShown(before, now).length === 0)
  );
}

/** What a document says otherwise than its form, where money would go another way. */
export function compareWithTyped(typed: DocumentModelBase, now: DocumentModelBase): Difference[] {
  return compareWithShown(typed, now).filter(({ key }) => typedExactly.includes(key));
}

/** What the user decides by, with the parts of the document, such as the lines of a payroll. */
function summarize(document: AnyDocument): Map<string, unknown> {
  const { money, title } = describeDocument(document);
  const { SignStatus: signStatus, Status } = document.Status ?? {};
  const record = Object.entries(document.toDto()).filter(
    ([key, value]) => isDecisive(key) || Array.isArray(value),
  );
  const summary = {
    ...Object.fromEntries(record),
    amount: Math.abs(money?.Amount ?? 0) || undefined,
    corrFullname: title,
    status: Status,
    // One that colleagues have signed waits for the user's signature as before.
    signStatus: signStatus === SignStatus.partial_signed ? SignStatus.not_signed : signStatus,
  };
  // An empty list tells no more than an empty text.
  return new Map(Object.entries(summary).filter(([, value]) => `${(value ?? '') as string}` !== ''));
}
