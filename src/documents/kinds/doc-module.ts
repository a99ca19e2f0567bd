import { DocumentType } from './document-type';
import { names } from './names';

/** The parts of the bank's document store. The same id in another one is another document. */
export const DocModule = names('qorsaul', 'qorsaul_curr', 'qorsaul_req', 'qorsaul_zp', 'qorsafl', 'doc');
export type DocModule = keyof typeof DocModule;

const currencyKinds: readonly (DocumentType | undefined)[] = [
  'doc_platpor_curr',
  'doc_currbuy',
  'doc_currsell',
];

/** Where the documents of the kinds listed in the history are stored. */
export function getDocModuleByDocType(kind?: DocumentType): DocModule {
  return currencyKinds.includes(kind) ? 'qorsaul_curr' : 'qorsaul';
}
