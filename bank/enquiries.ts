/*
 * Refuses a written question without text and warns about a very short one, while the route saves
 * the question under `enquiry_request`.
 */
import { Refusal, Warning } from './bank.ts';
import type { Area } from './bank.ts';
import { saving } from './document-service.ts';
import type { DocumentKind } from './documents.ts';

/** Questions in writing: the plainest documents that a company can send. */
export const enquiryRequests: DocumentKind = {
  working: 'send',
  recallable: true,
  check: ({ description }) => {
    const text = `${description ?? ''}`.trim();
    if (!text) {
      throw new Refusal('5002', 'Запрос пуст');
    }
    // The length is taken after trimming, so 19 characters warn and 20 pass.
    if (text.length < 20) {
      throw new Warning('Запрос очень короткий: банк может попросить уточнений.');
    }
  },
};

export const enquiries: Area = {
  'POST rest/corp/document/enquiry_req': saving('enquiry_request'),
};
