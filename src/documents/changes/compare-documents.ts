import { SignStatus } from '../kinds/document-status';
import { getMergedStatusCaption } from '../kinds/merged-status';
import { AnyDocument, describeDocument } from '../models/describe-document';
import type { DocumentModelBase } from '../models/document-model-base';
import { Difference, Fields, findDifferences, keepSameLines } from './differences';

/** What the bank or a form adds by itself to what the user typed. */
const formalities: readonly string[] = [
  'id',
  'agreeRules',
  'bankName',
  'bankCorrAccount',
  'corrType',
  'opertype',
  'receiverBankCorrAccount',
  'receiverBankName',
  'status',
];

/** What money goes by. The bank words the rest of what was typed in its own way. */
const typedExactly: readonly string[] = ['amount', 'accId', 'corrAccNumber', 'corrBankBik', 'corrBankSwift'];

/** What somebody has changed in a record of the bank since it was read. */
export function findChanges(seen: object, now: object): Difference[] {
  return findDifferences(seen, now).filter(
    // Documents are numbered by the bank, but what a document lists by its number isn't.
    ({ key, place }) => !formalities.includes(key) && place !== '.docNumber',
  );
}

/**
 * What a document says otherwise than the one that the user sees. One of the two may know less, as in a short list or in
 * a request that the app has just made: what only one of them tells is new only if the document was changed since.
 */
export function compareWithShown(shown: DocumentModelBase, now: DocumentModelBase): Difference[] {
  const [before, after] = [summarize(shown), summarize(now)];
  return wasChanged(shown, now) ? findChanges(before, after) : compareWhatBothTell(before, after);
}

/** Whether a document that was read anew says nothing else to who signs it, and has come no further. */
export function saysTheSame(before: DocumentModelBase, now: DocumentModelBase): boolean {
  return (
    before === now ||
    (getMergedStatusCaption(before.Status) === getMergedStatusCaption(now.Status) &&
      compareWithShown(before, now).length === 0)
  );
}

/** What a document says otherwise than its form, where money would go another way, and which other files it has. */
export function compareWithTyped(typed: DocumentModelBase, now: DocumentModelBase): Difference[] {
  const isAdded = (file?: string) => typed.Files?.some(({ name }) => name === file);
  return [
    ...compareWhatBothTell(summarize(typed), summarize(now)).filter(({ key }) => typedExactly.includes(key)),
    // What the form has just added may be listed later.
    ...findDifferences(listFiles(typed), listFiles(now)).filter(({ before }) => !isAdded(before)),
  ];
}

/** Not as far as one knows, if one of the two has no stamp. */
function wasChanged({ ChangeStamp: before }: DocumentModelBase, { ChangeStamp: now }: DocumentModelBase) {
  return !!before && !!now && before.getTime() !== now.getTime();
}

function compareWhatBothTell(before: Fields, after: Fields): Difference[] {
  const told = pick(before, after);
  const now = Object.entries(pick(after, before)).map(([key, current]): [string, unknown] => {
    const former = told[key];
    return [key, isList(former) && isList(current) ? keepSameLines(former, current) : current];
  });
  return findChanges(told, Object.fromEntries(now));
}

function pick(record: Fields, other: Fields): Fields {
  return Object.fromEntries(Object.entries(record).filter(([key]) => key in other));
}

function isList(value: unknown): value is readonly Fields[] {
  return Array.isArray(value) && value.every((line) => typeof line === 'object');
}

function listFiles({ Attachments, Files = [] }: DocumentModelBase): object {
  const names = [...Attachments.map(({ FileName }) => FileName), ...Files.map(({ name }) => name)];
  return { files: names.map((fileName) => ({ fileName })) };
}

/** All that its signer goes by. */
function summarize(document: AnyDocument): Fields {
  const { SignStatus: signStatus, Status: state } = document.Status ?? {};
  const summary = {
    ...document.toDto(),
    amount: Math.abs(describeDocument(document).money?.Amount ?? 0) || undefined,
    ...listFiles(document),
    state,
    // One that colleagues have signed waits for the user's signature as before.
    signStatus: signStatus === SignStatus.partial_signed ? SignStatus.not_signed : signStatus,
  };
  // An empty list tells no more than an empty text.
  return Object.fromEntries(
    Object.entries(summary).filter(([, value]) => `${(value ?? '') as string}` !== ''),
  );
}
