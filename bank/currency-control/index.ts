/*
 * Joins the routes, document kinds and starting data of currency control. GET routes read the
 * Register and the fixed entries; POST routes go through `filing`, which saves a document and then
 * copies its id to `ownerId`. Each kind is wrapped by `filed`, whose `complete` lays the new
 * fields over the blanked-out keys of the stored document and gives lines their ids. The type
 * names given to `filing` are the keys of `kinds`, so the two change together.
 */
import { asSent } from '../bank.ts';
import type { Bank } from '../bank.ts';
import type { Area, Call, Handler } from '../core/area.ts';
import { isoDay } from '../core/days.ts';
import { Documents } from '../core/documents.ts';
import type { DocumentKind, Fields } from '../core/documents.ts';
import { saving } from '../core/saving.ts';
import { Serials } from '../core/serials.ts';
import { applicationKinds } from './applications.ts';
import { closeGrounds, confDocEntries, entitledPersons, renewEntries, supportDocuments } from './entries.ts';
import { firstApplications } from './first-applications.ts';
import { Register } from './register.ts';
import { firstNotices, openTransitAccount, transitOrders } from './transit.ts';

/** The lists whose lines get ids of their own. */
const lineKeys = ['deal', 'confDoc', 'docsGroundReissue', 'dpContrInfoChanges', 'dpCredInfoChanges'];

/** Saving an application again replaces all that it said: a key that is left out now is gone. */
function filed(bank: Bank, kind: DocumentKind): DocumentKind {
  // A line that already has an id keeps it, so saving again doesn't renumber it.
  const identified = (line: Fields) => {
    const id = line['id'] ?? bank.get(Serials).id();
    return { ...line, id, ownerId: id };
  };
  return {
    ...kind,
    working: 'send',
    // The order of the spreads decides: stored keys as undefined, then the new fields, then the
    // lists with ids, then the fixed values. An `amountCredit` stored earlier and not sent now
    // ends up undefined. `docDate` stays that of the first saving, and `ownerId` is blank until
    // `filing` writes it.
    complete: (fields, companyId) => {
      const known = fields['id'] ? bank.get(Documents).get(companyId, `${fields['id']}`) : undefined;
      // Lists that weren't sent are skipped, since `identified` can't read an undefined line.
      const lists = lineKeys.filter((key) => fields[key]);
      return {
        ...Object.fromEntries(Object.keys(known ?? {}).map((key) => [key, undefined])),
        ...fields,
        ...Object.fromEntries(
          lists.map((key) => [key, asSent(([fields[key]].flat() as Fields[]).map(identified))]),
        ),
        docModule: 'qorsaul_curr',
        docDate: known?.docDate ?? isoDay(new Date()),
        ownerId: undefined,
      };
    },
  };
}

/** Applications are known by `ownerId` as well as by `id`. */
function filing(docType: string): Handler {
  return (call) => {
    const answer = saving(docType)(call) as { id?: string };
    if (!answer.id) {
      return answer;
    }
    // Written after the save, because the id of a new document is known only from the answer.
    call.bank.get(Documents).get(call.company.id, answer.id)['ownerId'] = answer.id;
    return { ...answer, ownerId: answer.id };
  };
}

const contractsOf = ({ bank, company }: Call) => bank.get(Register).of(company.id);

/**
 * A missing or empty `fio` matches everyone, as each name contains the empty string. A company
 * without a list gets no persons.
 */
function personsOf({ company, query }: Call) {
  const wanted = (query.get('fio') ?? '').toLowerCase();
  return asSent((entitledPersons[company.id] ?? []).filter(({ fio }) => fio.toLowerCase().includes(wanted)));
}

export const currencyControl: Area = {
  routes: {
    'GET rest/corp/cur_rko_dealpass': (call) => ({ dealPass: asSent(contractsOf(call)) }),
    'GET rest/corp/curr/payment/:id': (call) => {
      // Searched among the company's own contracts, so another company's id leaves `contract`
      // undefined, which matches no payment.
      const contract = contractsOf(call).find(({ id }) => id === call.params['id']);
      const { payments } = call.bank.get(Register);
      return { currControlPayment: asSent(payments.filter(({ contractId }) => contractId === contract?.id)) };
    },
    'GET rest/corp/cur_rko_gtd_conf_doc': ({ bank, company }) => ({
      gtdConfDoc: asSent(
        bank.get(Register).customsDocuments.filter(({ client_id }) => client_id === company.id),
      ),
    }),
    'GET rest/corp/cur_rko_entitled_person': (call) => ({ entitledPersonElement: personsOf(call) }),
    'GET rest/corp/curr/conf_181/info/entries': (call) => ({
      confDocEntries,
      dealPassList: asSent(contractsOf(call)),
      entitledPeople: personsOf(call),
    }),
    'GET rest/corp/curr/dp_renew_181/info/entries': () => renewEntries,
    'GET rest/corp/curr/dealpass_close_181/info/dealPassCloseGroundList': () => ({
      dealPassCloseGroundList: closeGrounds,
    }),
    'GET rest/corp/dic/support_docs': () => ({ supportDocs: supportDocuments }),

    'POST rest/corp/curr/dp_contr_181': filing('dealpass_contr_181'),
    'POST rest/corp/curr/dp_cred_181': filing('dealpass_cred_181'),
    'POST rest/corp/curr/dp_renew_181': filing('dealpass_renew_181'),
    'POST rest/corp/curr/dealpass_close_181': filing('dealpass_close_181'),
    'POST rest/corp/curr/inquiry_181': filing('inq_curr_181'),
    'POST rest/corp/curr/conf_181': filing('inq_conf_181'),
    'POST rest/corp/curr/transit': filing('doc_transit_pay_doc'),
  },
  // Transit orders are wrapped as well, so a second save replaces them whole, like the
  // applications.
  kinds: (bank) => {
    const kinds = { ...applicationKinds(bank), doc_transit_pay_doc: transitOrders(bank) };
    return Object.fromEntries(Object.entries(kinds).map(([docType, kind]) => [docType, filed(bank, kind)]));
  },
  firstProducts: openTransitAccount,
  firstDocuments: (bank) => [...firstNotices(bank), ...firstApplications(bank)],
};
