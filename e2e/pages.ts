/*
 * Keeps a catalogue of the app's pages, grouped by subject, and drives a browser through them
 * while noting what the pages ask of the bank. An address may be a function, because some pages
 * need the id of a document that the bank holds or that must first be filed there; Walk works it
 * out when the place is first visited and remembers it. Opening a place empties the list of
 * requests, goes to the address, taps if the place says so and waits until the app is quiet. The
 * answers and the repeated requests are read from that list afterwards, so read them before the
 * next opening empties it again.
 */
import type { Page, Request } from '@playwright/test';
import type { Bank } from '../bank/bank.ts';
import { Documents } from '../bank/core/documents.ts';
import { Serials } from '../bank/core/serials.ts';
import { Users } from '../bank/core/users.ts';
import { Certificates } from '../bank/signing/certificates.ts';
import { filed } from './filed.ts';
import { openInApp } from './log-in.ts';

/** A page of the app: where it is and what it is called. */
export interface Place {
  /** Below /cabinet, unless it begins with a slash. */
  address: string | ((bank: Bank) => string);
  /**
   * Neither the title nor the address singles out a place: offices/map stands in the list twice,
   * once as it opens and once after a tap. Walk therefore remembers paths by the Place object
   * itself.
   */
  title: string;
  /** What is tapped there to come to a page that has no address of its own. */
  tap?: string | RegExp;
  /** It changes something at the bank by being opened, and so asks again. */
  asksAgain?: boolean;
  /** What it shows belongs to the user, whichever company is active. */
  isPersonal?: boolean;
  /** It can be used though the bank tells it nothing. */
  needsNothing?: boolean;
}

/** The id of the newest document of this kind and state. */
function idOf(bank: Bank, docType: string, status: string): string {
  // The first match is taken, so "newest" holds as long as filed lists newer documents before
  // older ones.
  const found = filed(bank).find((one) => one.docType === docType && one.status === status);
  if (!found) {
    // Names the kind and state that the bank's data lacks. Without this check, found.id would fail
    // with a bare TypeError that tells neither.
    throw new Error(`The bank has no ${docType} that is ${status}`);
  }
  return found.id;
}

/** The id of a document that has just been sent. */
function justSent(bank: Bank, docType: string, fields: object = {}): string {
  // The id is drawn from the bank's own Serials and handed back to the caller, who builds it into
  // the address of the page that shows this document.
  const id = bank.get(Serials).id();
  const createStamp = new Date().toISOString();
  // The first ten characters of an ISO stamp are its date in UTC, which near midnight can differ
  // from the local day.
  const stamps = { docNumber: '7', docDate: createStamp.slice(0, 10), createStamp };
  // The caller's fields are spread last and so win over the defaults: the currency payment passes
  // docModule 'qorsaul_curr', which replaces 'qorsaul'. Each call files one more document, so
  // calling it twice for the same page would leave two.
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

/**
 * Gives undefined when ivanova holds no PAYCONTROL certificate. Unlike idOf it does not throw, so
 * the key must exist before the address in placesOnPhone is worked out.
 */
function keyOf(bank: Bank): string | undefined {
  return bank
    .get(Certificates)
    .of(bank.get(Users).byLogin('ivanova')!)
    .find(({ cryptoTypeCode }) => cryptoTypeCode === 'PAYCONTROL')?.id;
}

/**
 * Shared by the payment request and the currency payment, whose documents need an amount, a
 * recipient and a purpose that justSent does not supply by itself.
 */
const payee = { amount: 1200, corrFullname: 'ООО "Северный лес"', description: 'По счету 17' };

/** Every page of the cabinet, as the stand-in's first company finds it. */
export const places: Record<string, Place[]> = {
  'the tabs': [
    { address: 'main', title: 'Главная' },
    { address: 'payments', title: 'Платежи и переводы' },
    { address: 'documents', title: 'История операций' },
    { address: 'documents', tap: /Оплата по счету № 318/, title: 'Детали операции' },
    { address: 'documents/filter', title: 'Фильтр операций' },
    {
      // The address is a function because the id is known only once there is a running bank to
      // look it up in.
      address: (bank) => `documents/document-info/qorsaul/doc_platpor/${idOf(bank, 'doc_platpor', 'end')}`,
      title: 'Детали операции',
    },
    { address: 'statement', title: 'Выписка' },
    { address: 'other', title: 'Другое' },
    { address: 'other/main/develop', title: 'Раздел находится в разработке' },
    { address: 'create-product', title: 'Открыть продукт' },
    { address: 'claims', title: 'Заявки' },
    { address: 'offices/map', title: 'Отделения и банкоматы' },
    { address: 'offices/map', title: 'Фильтр', tap: 'Фильтр' },
  ],
  accounts: [
    { address: 'account/2001', title: 'Основной' },
    { address: 'account/2001/requisites', title: 'Реквизиты' },
    { address: 'account/2002/stays', title: 'Задолженности' },
    { address: 'account/2002/stays', title: 'Информация', tap: /приостановлен/i },
    { address: 'account/2002/detail/88001', title: 'Информация' },
    { address: 'account/2006/cards', title: 'Карты' },
    { address: 'account/2006/overdraft/5003', title: 'Овердрафт' },
    { address: 'account/2006/overdraft/5003/info', title: 'О кредите' },
    { address: 'account/2006/overdraft/5003/schedule', title: 'График платежей' },
  ],
  cards: [
    { address: 'account/2006/card/3001/about', title: 'Бизнес-карта' },
    { address: 'account/2006/card/3001/requisites', title: 'О карте' },
    { address: 'account/2006/card/3001/claims/block_card', title: 'Заблокировать карту' },
    { address: 'account/2006/card/3002/claims/unblock_card', title: 'Разблокировать карту' },
    { address: 'account/2006/card/3001/limits', title: 'Лимиты' },
    { address: 'account/2006/card/3001/settings', title: 'Настройки' },
    { address: 'cards/create', title: 'Заказать корпоративную карту' },
    { address: 'cards/create/153010', title: 'Заказать корпоративную карту' },
  ],
  deposits: [
    { address: 'deposit/4001', title: 'Депозит «Удобный»' },
    { address: 'deposit/4001/requisites', title: 'Реквизиты' },
    { address: 'deposit/4001/about', title: 'О депозите' },
    { address: 'deposit/list', title: 'Список депозитов' },
    { address: 'deposit/list', tap: 'Фильтр', title: 'Фильтр' },
    { address: 'deposit/create/31', title: 'Открыть депозит' },
    {
      // Working out this address has an effect: it files the request whose success page is then
      // opened. That spares the walk from filling in the form first.
      address: (bank) => `deposit/create/31/success/${justSent(bank, 'request_open_contr')}`,
      title: 'Заявка создана',
    },
  ],
  credits: [
    { address: 'credit/5001', title: 'Инвестиционный' },
    { address: 'credit/5001/info', title: 'О кредите' },
    { address: 'credit/5001/schedule', title: 'График платежей' },
    { address: 'credit/5001/requisites', title: 'Реквизиты' },
    { address: 'credit/details-line/6001', title: 'КЛ-2025/77 Возобновляемая кредитная линия' },
    { address: 'credit/details-line/6001/about', title: 'КЛ-2025/77 Возобновляемая кредитная линия' },
    { address: 'credit/details-line/6001/tranches', title: 'КЛ-2025/77 Возобновляемая кредитная линия' },
    { address: 'credit/6001/claim/tranche', title: 'Заявка на получение транша' },
    { address: 'credit/6001/claim/early/1', title: 'Заявка на досрочное погашение' },
    { address: 'credit/create', title: 'Получить кредит' },
    { address: 'credit/create/71', title: 'Получить кредит' },
    {
      // The kind appears both as a segment of the path and as the docType of the document filed
      // for it, so a change to one calls for the same change to the other.
      address: (bank) =>
        `credit/success/request_close_cred_velk/${justSent(bank, 'request_close_cred_velk')}`,
      title: 'Заявка создана',
    },
  ],
  payments: [
    { address: 'operations/payment-order-rub', title: 'Рублевый платёж' },
    { address: 'operations/payment-order-budget/nalog', title: 'Бюджетный платёж' },
    { address: 'operations/payment-order-budget/tamozh', title: 'Бюджетный платёж' },
    { address: 'operations/my-accounts', title: 'Между своими счетами' },
    {
      // Relies on a payment order that the bank already holds in the state "send" and files
      // nothing, unlike the payment request below.
      address: (bank) => `operations/payment-order/info/${idOf(bank, 'doc_platpor', 'send')}`,
      title: 'Платёж отправлен',
    },
    { address: 'operations/payment-request', title: 'Платежное требование' },
    {
      address: (bank) =>
        `operations/payment-request/info/${justSent(bank, 'doc_payment_request_outgoing', payee)}`,
      title: 'Платёж отправлен',
    },
  ],
  currency: [
    { address: 'operations/payment-order-curr', title: 'Валютный платеж' },
    {
      // The two extra fields come after payee, and the whole object comes after the defaults in
      // justSent, so the document ends up in the module 'qorsaul_curr' with the currency USD.
      address: (bank) =>
        `operations/payment-order-curr/info/${justSent(bank, 'doc_platpor_curr', { ...payee, docModule: 'qorsaul_curr', currCodeIso: 'USD' })}`,
      title: 'Платёж отправлен',
    },
    { address: 'currency-exchange/buy', title: 'Покупка валюты' },
    { address: 'currency-exchange/sell', title: 'Продажа валюты' },
  ],
  'currency control': [
    { address: 'currency-control/documents', title: 'Валютный контроль' },
    { address: 'currency-control/transit', title: 'Распоряжение на списание средств с транзитного счета' },
    { address: 'currency-control/create/debit', title: 'Постановка контракта на учет' },
    { address: 'currency-control/create/credit', title: 'Постановка кредитного контракта на учет' },
    {
      address: 'currency-control/close',
      title: 'Заявление на снятие с учета контракта',
      needsNothing: true,
    },
    { address: 'currency-control/renew', title: 'Заявление на изменение контракта' },
    { address: 'currency-control/curr/new', title: 'Сведения о валютных операциях' },
    { address: 'currency-control/conf/new', title: 'Справка о подтверждающих документах' },
  ],
  templates: [
    { address: 'template/list', title: 'Шаблоны' },
    { address: 'template/details/900002/pay', title: 'Создать платеж' },
    { address: 'template/details/900002/edit', title: 'Редактирование' },
    { address: 'template/details/900002/history', title: 'Связь и интернет' },
    { address: 'template/create', title: 'Добавить шаблон' },
    { address: 'template/create/payment-order-rub', title: 'Рублевый платёж' },
    { address: 'template/create/payment-order-budget/nalog', title: 'Бюджетный платёж' },
    { address: 'template/create/my-accounts', title: 'Между своими счетами' },
    { address: 'template/create/payment-order/success/900002', title: 'Информация о шаблоне' },
    { address: 'template/autopay/list', title: 'Автоплатежи' },
    { address: 'template/autopay/create/900002', title: 'Создать автоплатеж' },
  ],
  counterparties: [
    { address: 'contragents/list', title: 'Контрагенты' },
    { address: 'contragents/add', title: 'Новый контрагент' },
    { address: 'contragents/710100/detail', title: 'ООО "Северный лес"' },
    { address: 'contragents/710100/edit', title: 'Редактировать' },
    { address: 'contragents/710100/about', title: 'О контрагенте' },
    { address: 'contragents/710100/history', title: 'История операций' },
  ],
  'the salary project': [
    { address: 'salary-project/details', title: 'Зарплатный проект' },
    { address: 'salary-project/create', title: 'Подключить зарплатный проект' },
    { address: 'salary-project/history', title: 'Выплаты' },
    { address: 'salary-project/employees', title: 'Сотрудники' },
    { address: 'salary-project/employees/edit', title: 'Добавить сотрудника' },
    { address: 'salary-project/create-payroll', title: 'Новая ведомость', needsNothing: true },
    {
      // Editing takes a payroll in the state "new", while the two pages after it show one in the
      // state "end". The bank's data must hold both.
      address: (bank) => `salary-project/update-payroll/${idOf(bank, 'payroll', 'new')}`,
      title: 'Редактирование ведомости',
    },
    { address: (bank) => `salary-project/payroll-info/${idOf(bank, 'payroll', 'end')}`, title: 'Ведомость' },
    {
      address: (bank) => `salary-project/create-payroll-success/${idOf(bank, 'payroll', 'end')}`,
      title: 'Ведомость',
    },
  ],
  'mail and notices': [
    { address: 'mail/list/inbox', title: 'Сообщения' },
    { address: 'mail/list/outbox', title: 'Сообщения' },
    { address: 'mail/outbox/create', title: 'Новое сообщение' },
    {
      address: (bank) => `mail/inbox/${idOf(bank, 'mail2client', 'end')}`,
      title: 'Входящие',
      asksAgain: true,
    },
    { address: 'push/list/inbox', title: 'История уведомлений', isPersonal: true },
    { address: 'push/list/inbox', tap: /Выписка готова/, title: 'Входящие', isPersonal: true },
  ],
  'settings and requests': [
    { address: 'settings', title: 'Настройки' },
    { address: 'settings/login', title: 'Изменить логин' },
    { address: 'settings/password', title: 'Изменить пароль' },
    { address: 'settings/pay-control/info', title: 'Pay Control' },
    { address: 'settings/token', title: 'USB Токен' },
    { address: 'settings/notifications/connected', title: 'Уведомления' },
    { address: 'settings/notifications/create-claims', title: 'Подключить СМС-информирование' },
    { address: 'acquiring', title: 'Эквайринг' },
    { address: 'acquiring/connection', title: 'Подключить эквайринг' },
    {
      address: (bank) => `acquiring/success/${justSent(bank, 'client_request')}`,
      title: 'Информация о заявке',
    },
  ],
};

/** The pages that only a phone has. */
export const placesOnPhone: Place[] = [
  { address: 'webchat', title: 'Чат с банком' },
  { address: (bank) => `settings/pay-control/about/${keyOf(bank)}`, title: 'О ключе' },
];

/** The pages before the cabinet. */
export const placesAtDoor: Place[] = [
  { address: '/account/restore', title: 'Восстановить пароль' },
  { address: '/account/register', title: 'Регистрация' },
  { address: '/secure-error', title: 'Настройте блокировку телефона, чтобы войти в приложение' },
  { address: '/account/login', title: 'Vornet' },
];

/** Goes from page to page in the running app and knows what each of them asked of the bank. */
export class Walk {
  /** The requests since the last page began to open. */
  requests: Request[] = [];

  private readonly page: Page;
  private readonly bank: Bank;
  /**
   * The worked-out path of each place visited so far. It keeps a place that files a document from
   * filing another at the next visit.
   */
  private readonly paths = new Map<Place, string>();
  /**
   * Requests of whatever type that have begun and neither finished nor failed. It is wider than
   * the public list, which holds data calls alone.
   */
  private readonly running = new Set<Request>();

  /**
   * Listening starts here, so make the Walk before the first navigation that matters: requests
   * that began earlier are unknown to it and rest would not wait for them.
   */
  constructor(page: Page, bank: Bank) {
    this.page = page;
    this.bank = bank;
    page.on('request', (request) => {
      // The simulated phone keeps asking there for notices and chat lines.
      if (new URL(request.url()).pathname.startsWith('/bank/')) {
        // Leaves these calls out of both collections. Since they keep coming, they would break the
        // run of calm looks that rest needs, and would turn up in repeated as well.
        return;
      }
      this.running.add(request);
      // Scripts, styles and pictures hold up rest through the running set, but they are not
      // questions to the bank and stay out of the answers.
      if (['xhr', 'fetch'].includes(request.resourceType())) {
        this.requests.push(request);
      }
    });
    page.on('requestfinished', (request) => this.running.delete(request));
    // A request that fails never fires requestfinished. Without this listener it would stay in the
    // set, and rest would run into its time limit.
    page.on('requestfailed', (request) => this.running.delete(request));
  }

  urlOf(place: Place): string {
    const { address } = place;
    // The address function runs at most once per place, as long as it succeeds. For
    // deposit/create/31/success the first call files a request with a new id, and later calls
    // return that same path.
    const path = this.paths.get(place) ?? (typeof address === 'string' ? address : address(this.bank));
    this.paths.set(place, path);
    // 'main' becomes '/cabinet/main', while '/account/login' already begins with a slash and stays
    // as it is.
    return path.startsWith('/') ? path : `/cabinet/${path}`;
  }

  /** Ends when the page has come and has all its answers. */
  async open(place: Place): Promise<void> {
    await this.go(this.urlOf(place));
    if (place.tap) {
      // Emptied again once the page beneath has settled, so that the list holds what the tap
      // caused and not what the page asked for on its way in.
      this.requests = [];
      const named = { name: place.tap };
      // The target may be a button or a link, and several may match the name. Playwright refuses
      // to click a locator with more than one match, hence the first one.
      await this.page.getByRole('button', named).or(this.page.getByRole('link', named)).first().click();
      await this.rest();
    }
  }

  async go(url: string): Promise<void> {
    // Must come before the navigation, or the first requests of the new page would be wiped out
    // with the old ones.
    this.requests = [];
    await openInApp(this.page, url);
    await this.rest();
  }

  /** Goes back, step by step, to the main page. */
  async goHome(): Promise<void> {
    // The main page has to lie behind the present one in the browser's history. The address must
    // end in exactly /cabinet/main, so one with a query after it does not count as home.
    while (!this.page.url().endsWith('/cabinet/main')) {
      await this.page.goBack();
      await this.rest();
    }
  }

  /** What the bank has answered since then, without the challenges that precede a request. */
  async answers(): Promise<{ request: string; status?: number }[]> {
    // Each request becomes one line of method, address without the origin, and body; trim removes
    // the space left over when there is no body. Asking for the response waits until it is there,
    // and a request that failed has none, which leaves its status undefined.
    const all = await Promise.all(
      this.requests.map(async (request) => ({
        request:
          `${request.method()} ${request.url().replace(this.origin, '')} ${request.postData() ?? ''}`.trim(),
        status: (await request.response())?.status(),
      })),
    );
    // A request without a status passes this test too, so failed calls stay visible to the caller.
    return all.filter(({ status }) => status !== 401);
  }

  /** The requests that went out more than once since then. */
  async repeated(): Promise<string[]> {
    // Built on answers, so a call that was first challenged with 401 and then sent again counts
    // once. The body ends the line, so a ping is dropped here when it carries none.
    const sent = (await this.answers())
      .map(({ request }) => request)
      .filter((request) => !request.endsWith('/ping'));
    // Keeps each occurrence after the first: a, b, a, a gives a, a. Lines are compared with their
    // bodies, so the same address asked with different bodies is no repetition.
    return sent.filter((request, index) => sent.indexOf(request) !== index);
  }

  private get origin(): string {
    return new URL(this.page.url()).origin;
  }

  /** Waits until nothing is asked, awaited or sliding, three looks in a row. */
  async rest(): Promise<void> {
    const end = Date.now() + 30_000;
    for (let calm = 0; calm < 3;) {
      // Counted before the look, so that a request which begins and ends while the browser is
      // being asked still breaks the calm, though the running set is empty again by then.
      const asked = this.requests.length;
      const isBusy = await this.page.evaluate(looksBusy);
      // One busy look starts the count anew: calm, calm, busy, calm, calm, calm ends after the
      // sixth. As each look takes at least 50 ms, a pause shorter than that between two requests
      // is not taken for rest.
      calm = isBusy || this.running.size || asked !== this.requests.length ? 0 : calm + 1;
      if (Date.now() > end) {
        throw new Error(`${this.page.url()} never comes to rest`);
      }
    }
  }
}

/** Runs in the browser. */
async function looksBusy(): Promise<boolean> {
  // Playwright sends this function to the page as text, so it can use nothing from the module
  // around it, and its helpers have to be declared inside. The wait lets timers and the next frame
  // do their work before the page is judged.
  await new Promise((done) => setTimeout(() => requestAnimationFrame(done), 50));
  const inSight = (selector: string) =>
    [...document.querySelectorAll(selector)].filter((element) => element.checkVisibility());
  // What follows the scrolling runs as long as its page.
  const ends = ({ effect, timeline }: Animation) =>
    timeline === document.timeline && effect?.getComputedTiming().endTime !== Infinity;
  // Exactly one page may be in sight: two mean that one is still sliding over the other, none that
  // the new one has not come. Loading signs and pale questions in an inert part do not count, and
  // neither do animations that repeat without end, since waiting for those would never finish.
  return (
    inSight('ion-app > ion-router-outlet > .ion-page').length !== 1 ||
    inSight('.ion-page-invisible, [aria-label="Загрузка"]:not([inert] *)').length > 0 ||
    // A question that has just come is pale until it takes a press.
    inSight('.tap-guard_unbidden[aria-disabled=true]:not([inert] *)').length > 0 ||
    document.getAnimations().some((animation) => animation.playState === 'running' && ends(animation))
  );
}
