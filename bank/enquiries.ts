import { Refusal, Warning } from './bank.ts';
import type { Area, Bank } from './bank.ts';
import { saving } from './document-service.ts';
import { Documents } from './documents.ts';

/** Questions in writing: the plainest documents that a company can send. */
export class Enquiries {
  constructor(bank: Bank) {
    bank.get(Documents).kind('enquiry_request', {
      working: 'send',
      recallable: true,
      check: ({ description }) => {
        const text = `${description ?? ''}`.trim();
        if (!text) {
          throw new Refusal('5002', 'Запрос пуст');
        }
        if (text.length < 20) {
          throw new Warning('Запрос очень короткий: банк может попросить уточнений.');
        }
      },
    });
  }
}

export const enquiries: Area = {
  'POST rest/corp/document/enquiry_req': (call) => {
    call.bank.get(Enquiries);
    return saving('enquiry_request')(call);
  },
};
