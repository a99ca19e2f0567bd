/*
 * Connects the companies' orders to the bank: paths that save them, their kinds, one dictionary
 * and two documents that exist from the start. A fixed path names its kind in the table, while the
 * path with `:kind` takes it from the request and checks it first. What an order needs and does is
 * decided in `orderKinds`, under the same names.
 */
import { Refusal } from '../bank.ts';
import type { Bank } from '../bank.ts';
import type { Area, Call } from '../core/area.ts';
import { daysAgo, inDays, isoDay } from '../core/days.ts';
import type { Document } from '../core/documents.ts';
import { readItems } from '../core/items.ts';
import { pastDocument } from '../core/past-document.ts';
import { saving } from '../core/saving.ts';
import { Accounts } from '../products/accounts.ts';
import { orderKinds } from './order-kinds.ts';

/**
 * The request in `firstDocuments` takes its type by position, as `[1]`, so a change in the order
 * of these rows can change that document.
 */
const acquiringTypes = readItems(
  `ON Подключение эквайринга
   ADD Подключение новой торговой точки
   OFF Отключение эквайринга`,
  7,
);

/** The app has no form for these two: they come from the bank's site. */
function firstDocuments(bank: Bank): Document[] {
  return [
    pastDocument(bank, '1001', 'cash_order', daysAgo(2), {
      accId: bank.get(Accounts).find('1001', '40702810600000004821').id,
      amount: 50_000,
      issueDate: isoDay(inDays(2)),
      officeCode: '0120',
      status: 'new',
      signStatus: 0,
    }),
    pastDocument(bank, '1001', 'acquiring_request', daysAgo(6), {
      acquiringType: acquiringTypes[1].id,
      description: 'Два павильона на Рогожском рынке',
      outlet: [
        { contactSecondname: 'Соколова', contactPhone: '79161230011' },
        { contactSecondname: 'Громов', contactPhone: '79161230022' },
      ],
      status: 'decline',
      declineInfo: 'Не приложен договор аренды',
    }),
  ];
}

/** Takes an order of any kind, for those whose path a bank has to name in the app's settings. */
function saveByKind(call: Call): object {
  const { kind } = call.params;
  // An own key is asked for because names such as `constructor` are inherited by every plain
  // object and would otherwise pass as kinds.
  if (!Object.hasOwn(orderKinds(call.bank), kind)) {
    throw new Refusal('5202', 'Неизвестный вид заявки');
  }
  // `saving` makes a handler for one kind; here it is made per request and called at once.
  return saving(kind)(call);
}

/** What companies order from the bank. */
export const orders: Area = {
  routes: {
    'POST rest/corp/document/earlydepositreturn': saving('early_deposit_return'),
    'POST rest/corp/document/partialdepositreturn': saving('partial_deposit_return'),
    'POST rest/corp/document/changedetailsreturndeposit': saving('change_details_return_deposit'),
    'POST rest/corp/document/directive_credit_tranche': saving('directive_credit_tranche'),
    'POST rest/corp/document/cashorder': saving('cash_order'),
    'POST rest/corp/request/card/open': saving('open_card_request'),
    'POST rest/corp/kontur_focus/on': saving('request_kontur_focus_on'),
    'POST rest/corp/kontur_focus/off': saving('request_kontur_focus_off'),
    'POST rest/corp/acquiring_request': saving('acquiring_request'),
    'POST rest/corp/order/:kind': saveByKind,
  },
  dictionaries: { acquiring_request_type: () => acquiringTypes },
  kinds: orderKinds,
  firstDocuments,
};
