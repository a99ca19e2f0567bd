/*
 * Registers written questions to the bank as a kind of document, with the route that saves them
 * and the check of their text.
 */
import { Refusal, Warning } from '../bank.ts';
import type { Area } from '../core/area.ts';
import type { DocumentKind } from '../core/documents.ts';
import { saving } from '../core/saving.ts';

/** Questions in writing: the plainest documents that a company can send. */
const enquiryRequests: DocumentKind = {
  title: 'Запрос в банк',
  working: 'send',
  recallable: true,
  check: ({ description }) => {
    const text = `${description ?? ''}`.trim();
    // A missing description and one of spaces alone both end up empty here.
    if (!text) {
      throw new Refusal('5002', 'Запрос пуст');
    }
    if (text.length < 20) {
      throw new Warning('Запрос очень короткий: банк может попросить уточнений.');
    }
  },
};

export const enquiries: Area = {
  routes: { 'POST rest/corp/document/enquiry_req': saving('enquiry_request') },
  // This key must stay the name that the route passes to `saving`, since it ties the saved
  // document to its check.
  kinds: () => ({ enquiry_request: enquiryRequests }),
};
