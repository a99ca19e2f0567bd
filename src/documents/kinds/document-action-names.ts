import { names } from './names';

/** What can be done with a counterparty, which the bank keeps as a document. */
export const DocumentActionNames = names(
  'create',
  'copy',
  'view',
  'print',
  'update',
  'delete',
  'include_in_need_control',
  'check_include_in_trusted',
  'sign_on_client',
  'include_in_trusted',
  'create_transfer',
  'create_curr',
);
export type DocumentActionName = keyof typeof DocumentActionNames;
