import type { Page, Request } from '@playwright/test';
import type { Bank } from '../bank/bank.ts';
import { Documents } from '../bank/core/documents.ts';
import { Serials } from '../bank/core/serials.ts';
import { Notices } from '../bank/push/notices.ts';
import { openInApp } from './log-in.ts';

/** A page of the app: where it is and what it is called. */
export interface Place {
  /** Below /cabinet. */
  address: string | ((bank: Bank) => string);
  title: string | RegExp;
  /** What is tapped there to come to a page that has no address of its own. */
  tap?: string | RegExp;
}

/** The id of the newest document of this kind and state. */
function idOf(bank: Bank, docType: string, status: string): string {
  const found = bank
    .get(Documents)
    .of('1001')
    .find((one) => one.docType === docType && one.status === status);
  if (!found) throw new Error(`The bank has no ${docType} that is ${status}`);
  return found.id;
}

/** The id of a document that has just been sent. */
function filed(bank: Bank, docType: string, fields: object = {}): string {
  const id = bank.get(Serials).id();
  const createStamp = new Date().toISOString();
  const stamps = { docNumber: '7', docDate: createStamp.slice(0, 10), createStamp };
  bank.get(Documents).addFirst([
    {
      id,
      companyId: '1001',
      docModule: 'qorsaul',
      docType,
      status: 'send',
      signStatus: 2,
      ...stamps,
      ...fields,
    },
  ]);
  return id;
}

const payee = { amount: 1200, corrFullname: 'ООО "Северный лес"', description: 'По счету 17' };

/** Every page of the cabinet, as the stand-in's first company finds it. */
export const places: Record<string, Place[]> = {
  tabs: [
    { address: 'payments', title: '' },
    { address: 'documents', title: '' },
    { address: 'documents/filter', title: '' },
    {
      address: (bank) => `documents/document-info/qorsaul/doc_platpor/${idOf(bank, 'doc_platpor', 'end')}`,
      title: '',
    },
    { address: 'statement', title: '' },
    { address: 'other', title: '' },
    { address: 'other/main/develop', title: '' },
    { address: 'create-product', title: '' },
    { address: 'claims', title: '' },
    { address: 'offices/map', title: '' },
    { address: 'offices/map', title: '', tap: 'Фильтр' },
  ],
  accounts: [
    { address: 'account/2001', title: '' },
    { address: 'account/2001/requisites', title: '' },
    { address: 'account/2002/stays', title: '' },
    { address: 'account/2002/stays', title: '', tap: /приостановлен/i },
    { address: 'account/2002/detail/88001', title: '' },
    { address: 'account/2006/cards', title: '' },
    { address: 'account/2006/overdraft/5003', title: '' },
    { address: 'account/2006/overdraft/5003/info', title: '' },
    { address: 'account/2006/overdraft/5003/schedule', title: '' },
  ],
  cards: [
    { address: 'account/2006/card/3001/about', title: '' },
    { address: 'account/2006/card/3001/requisites', title: '' },
    { address: 'account/2006/card/3001/claims/block_card', title: '' },
    { address: 'account/2006/card/3002/claims/unblock_card', title: '' },
    { address: 'account/2006/card/3001/limits', title: '' },
    { address: 'account/2006/card/3001/settings', title: '' },
    { address: 'cards/create', title: '' },
    { address: 'cards/create/153010', title: '' },
  ],
  deposits: [
    { address: 'deposit/4001', title: '' },
    { address: 'deposit/4001/requisites', title: '' },
    { address: 'deposit/4001/about', title: '' },
    { address: 'deposit/list', title: '' },
    { address: 'deposit/list/filter', title: '' },
    { address: 'deposit/create/31', title: '' },
    { address: (bank) => `deposit/create/31/success/${filed(bank, 'request_open_contr')}`, title: '' },
  ],
  credits: [
    { address: 'credit/5001', title: '' },
    { address: 'credit/5001/info', title: '' },
    { address: 'credit/5001/schedule', title: '' },
    { address: 'credit/5001/requisites', title: '' },
    { address: 'credit/details-line/6001', title: '' },
    { address: 'credit/details-line/6001/about', title: '' },
    { address: 'credit/details-line/6001/tranches', title: '' },
    { address: 'credit/6001/claim/tranche', title: '' },
    { address: 'credit/6001/claim/early/1', title: '' },
    { address: 'credit/create', title: '' },
    { address: 'credit/create/71', title: '' },
    {
      address: (bank) => `credit/success/request_close_cred_velk/${filed(bank, 'request_close_cred_velk')}`,
      title: '',
    },
  ],
  payments: [
    { address: 'operations/payment-order-rub', title: '' },
    { address: 'operations/payment-order-budget/nalog', title: '' },
    { address: 'operations/payment-order-budget/tamozh', title: '' },
    { address: 'operations/my-accounts', title: '' },
    { address: (bank) => `operations/payment-order/info/${idOf(bank, 'doc_platpor', 'end')}`, title: '' },
    { address: 'operations/payment-request', title: '' },
    {
      address: (bank) =>
        `operations/payment-request/info/${filed(bank, 'doc_payment_request_outgoing', payee)}`,
      title: '',
    },
  ],
  currency: [
    { address: 'operations/payment-order-curr', title: '' },
    {
      address: (bank) =>
        `operations/payment-order-curr/info/${filed(bank, 'doc_platpor_curr', { ...payee, docModule: 'qorsaul_curr', currCodeIso: 'USD' })}`,
      title: '',
    },
    { address: 'currency-exchange/buy', title: '' },
    { address: 'currency-exchange/sell', title: '' },
  ],
  'currency control': [
    { address: 'currency-control/documents', title: '' },
    { address: 'currency-control/transit', title: '' },
    { address: 'currency-control/create/debit', title: '' },
    { address: 'currency-control/create/credit', title: '' },
    { address: 'currency-control/close', title: '' },
    { address: 'currency-control/renew', title: '' },
    { address: 'currency-control/curr/new', title: '' },
    { address: 'currency-control/conf/new', title: '' },
  ],
  templates: [
    { address: 'template/list', title: '' },
    { address: 'template/details/900002/pay', title: '' },
    { address: 'template/details/900002/edit', title: '' },
    { address: 'template/details/900002/history', title: '' },
    { address: 'template/create', title: '' },
    { address: 'template/create/payment-order-rub', title: '' },
    { address: 'template/create/payment-order-budget/nalog', title: '' },
    { address: 'template/create/my-accounts', title: '' },
    { address: 'template/create/payment-order/success/900002', title: '' },
    { address: 'template/autopay/list', title: '' },
    { address: 'template/autopay/create/900002', title: '' },
  ],
  counterparties: [
    { address: 'contragents/list', title: '' },
    { address: 'contragents/add', title: '' },
    { address: 'contragents/710100/detail', title: '' },
    { address: 'contragents/710100/edit', title: '' },
    { address: 'contragents/710100/about', title: '' },
    { address: 'contragents/710100/history', title: '' },
  ],
  'the salary project': [
    { address: 'salary-project/details', title: '' },
    { address: 'salary-project/create', title: '' },
    { address: 'salary-project/history', title: '' },
    { address: 'salary-project/employees', title: '' },
    { address: 'salary-project/employees/edit', title: '' },
    { address: 'salary-project/create-payroll', title: '' },
    { address: (bank) => `salary-project/update-payroll/${idOf(bank, 'payroll', 'new')}`, title: '' },
    { address: (bank) => `salary-project/payroll-info/${idOf(bank, 'payroll', 'end')}`, title: '' },
    { address: (bank) => `salary-project/create-payroll-success/${idOf(bank, 'payroll', 'end')}`, title: '' },
  ],
  'mail and notices': [
    { address: 'mail/list/inbox', title: '' },
    { address: 'mail/list/outbox', title: '' },
    { address: 'mail/outbox/create', title: '' },
    { address: (bank) => `mail/inbox/${idOf(bank, 'mail2client', 'end')}`, title: '' },
    { address: 'push/list/inbox', title: '' },
    { address: (bank) => `push/detail/${bank.get(Notices).history[0].id}`, title: '' },
    { address: 'webchat', title: '' },
  ],
  'settings and requests': [
    { address: 'settings', title: '' },
    { address: 'settings/login', title: '' },
    { address: 'settings/password', title: '' },
    { address: 'settings/pay-control/info', title: '' },
    { address: 'settings/token', title: '' },
    { address: 'settings/notifications/connected', title: '' },
    { address: 'settings/notifications/create-claims', title: '' },
    { address: 'documents/pay-control', title: '' },
    { address: 'acquiring', title: '' },
    { address: 'acquiring/connection', title: '' },
    { address: (bank) => `acquiring/success/${filed(bank, 'client_request')}`, title: '' },
  ],
};

/** Goes from page to page in the running app and knows what each of them asked of the bank. */
export class Walk {
  /** The requests since the last page began to open. */
  requests: Request[] = [];

  private readonly page: Page;
  private readonly bank: Bank;
  private readonly running = new Set<Request>();

  constructor(page: Page, bank: Bank) {
    this.page = page;
    this.bank = bank;
    page.on('request', (request) => {
      this.running.add(request);
      if (['xhr', 'fetch'].includes(request.resourceType())) this.requests.push(request);
    });
    page.on('requestfinished', (request) => this.running.delete(request));
    page.on('requestfailed', (request) => this.running.delete(request));
  }

  urlOf({ address }: Place): string {
    return `/cabinet/${typeof address === 'string' ? address : address(this.bank)}`;
  }

  /** Ends when the page has come and has all its answers. */
  async open(place: Place): Promise<void> {
    await this.go(this.urlOf(place));
    if (place.tap) {
      this.requests = [];
      const named = { name: place.tap };
      await this.page.getByRole('button', named).or(this.page.getByRole('link', named)).first().click();
      await this.rest();
    }
  }

  async go(url: string): Promise<void> {
    this.requests = [];
    await openInApp(this.page, url);
    await this.rest();
  }

  /** Waits until nothing is asked, awaited or sliding, three looks in a row. */
  async rest(): Promise<void> {
    const end = Date.now() + 30_000;
    for (let calm = 0; calm < 3;) {
      const asked = this.requests.length;
      const isBusy = await this.page.evaluate(looksBusy);
      calm = isBusy || this.running.size || asked !== this.requests.length ? 0 : calm + 1;
      if (Date.now() > end) throw new Error(`${this.page.url()} never comes to rest`);
    }
  }
}

/** Runs in the browser. */
async function looksBusy(): Promise<boolean> {
  await new Promise((done) => setTimeout(() => requestAnimationFrame(done), 50));
  const inSight = (selector: string) =>
    [...document.querySelectorAll(selector)].filter((element) => element.checkVisibility());
  const ends = (animation: Animation) => animation.effect?.getComputedTiming().endTime !== Infinity;
  return (
    inSight('ion-app > ion-router-outlet > .ion-page').length !== 1 ||
    inSight('.ion-page-invisible, [aria-label="Загрузка"]').length > 0 ||
    document.getAnimations().some((animation) => animation.playState === 'running' && ends(animation))
  );
}
