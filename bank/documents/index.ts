import type { Area } from '../core/area.ts';
import { attachments } from './attachments.ts';
import { documentService } from './document-service.ts';
import { lookUps } from './look-ups.ts';
import { orderImport } from './order-import.ts';
import { recall, recallRequests } from './recall.ts';

/** What can be done with a document of any kind. */
export const documents: Area = {
  routes: [documentService, attachments, lookUps, orderImport, recall],
  kinds: (bank) => ({ request_cancel: recallRequests(bank) }),
};
