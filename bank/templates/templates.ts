/*
 * Keeps the templates of companies in memory and pays by those that have a running plan. The
 * handlers at the end check the input, find a template by its id and company, and change the
 * stored object in place, so timers and later requests see the change at once. A plan takes two
 * requests: the first sends a code and sets the plan aside under a docId, the second checks the
 * code and starts it. From then on a chain of timers waits for the next hour, pays through
 * Documents and reckons the hour after that.
 */
import { Refusal } from '../bank.ts';
import type { Bank } from '../bank.ts';
import type { Call, Routes } from '../core/area.ts';
import { SentCode } from '../core/codes.ts';
import { isoDay } from '../core/days.ts';
import { Documents } from '../core/documents.ts';
import type { Fields } from '../core/documents.ts';
import { writeSum } from '../core/sums.ts';
import { firstTemplates } from './first-templates.ts';
import { describePlan, nextPayment, writeRhythm } from './template-plans.ts';
import type { Description, Template } from './template.ts';
import type { PlanOrder } from './template-plans.ts';

/** What belongs to one payment and not to the next by the same template. */
const ofOneDocument = [
  'id',
  'companyId',
  'docNumber',
  'docDate',
  'createStamp',
  'status',
  'signStatus',
  'sentAt',
  'declineInfo',
  'ignoreWarnings',
  'originTemplateId',
];

/** A day in milliseconds: timers can't wait for months. */
const longestWait = 86_400_000;

/** Payments that companies keep to repeat them, and when the bank is to pay by them. */
export class Templates {
  /** Plans whose confirmation the bank waits for, by the id that it gave them. */
  readonly requests = new Map<
    string,
    { template: Template; plan: PlanOrder; purpose: string; code: SentCode }
  >();
  /**
   * A Map keeps the order of insertion, which gives the list its orderNum.
   */
  private readonly all = new Map<string, Template>();
  private readonly bank: Bank;
  /**
   * Templates and requests for plans draw from the same counter, so their ids don't coincide.
   */
  private lastId = 900_000;

  constructor(bank: Bank) {
    this.bank = bank;
    // Their plans are only told of: what is on the accounts at the start doesn't depend on the hour.
    for (const template of firstTemplates(bank)) {
      const id = this.newId();
      this.all.set(id, { ...template, id, companyId: '1001' });
    }
  }

  of(companyId: string): Template[] {
    return [...this.all.values()].filter((template) => template.companyId === companyId);
  }

  /**
   * Another company's template looks the same as a missing one. A payment without an id is looked
   * up as "undefined", which isn't among the keys.
   */
  has(companyId: string, id: unknown): boolean {
    return this.all.get(`${id}`)?.companyId === companyId;
  }

  /**
   * Returns the stored object and not a copy: callers change the template through it.
   */
  get(companyId: string, id: string | null): Template {
    if (!this.has(companyId, id)) {
      throw new Refusal('3201', 'Шаблон не найден');
    }
    return this.all.get(`${id}`)!;
  }

  /**
   * Whatever is refused here is refused before the template is stored. If the document or the
   * image is at fault, only a number is skipped.
   */
  create(companyId: string, { name, description, image }: Description, document: Fields): string {
    if (!name?.trim()) {
      throw new Refusal('3202', 'Укажите название шаблона');
    }
    const id = this.newId();
    const completed = this.complete(companyId, document);
    this.all.set(id, { id, companyId, name, description, image: checkImage(image), document: completed });
    return id;
  }

  /**
   * Replaces the whole document instead of merging: to change a part, pass the old fields too, as
   * update_template does. The name, the picture and the plan stay.
   */
  changeDocument(companyId: string, id: string, document: Fields): string {
    this.get(companyId, id).document = this.complete(companyId, document);
    return id;
  }

  startPlan(template: Template, plan: PlanOrder): void {
    // The plan must be on the template before `keep` runs: its timer compares the two, and `keep`
    // takes the plan off again if no payment is left.
    Object.assign(template, { plan, errorMessage: undefined });
    this.keep(template, plan);
  }

  /**
   * A timer may still be waiting for the template; it finds it gone and does nothing.
   */
  delete(companyId: string, id: string | null): void {
    this.all.delete(this.get(companyId, id).id);
  }

  newId(): string {
    return `${++this.lastId}`;
  }

  /**
   * Later parts win: the default docModule, then the fields of the payment without those in
   * ofOneDocument, then what the kind of document adds. The kind gets the document unfiltered.
   */
  private complete(companyId: string, document: Fields): Fields {
    const kind = this.bank.get(Documents).kindOf(`${document['docType']}`);
    const payment = Object.entries(document).filter(([field]) => !ofOneDocument.includes(field));
    return { docModule: 'qorsaul', ...Object.fromEntries(payment), ...kind.complete?.(document, companyId) };
  }

  /** The bank pays when the plan says so, as long as the template has this plan. */
  private keep(template: Template, plan: PlanOrder, due = nextPayment(plan)): void {
    // The plan is over. Without this the template would go on being shown as planned.
    if (!due) {
      template.plan = undefined;
      return;
    }
    const wake = () => {
      // Compares the object and not its fields: a cancelled plan is undefined, and a plan started
      // anew is another object even with the same hours. So old timers needn't be cleared, and two
      // of them don't pay for one plan.
      if (template.plan !== plan || !this.all.has(template.id)) {
        return;
      }
      // Woken by the daily limit before the hour has come. The same `due` is passed on, so it is
      // kept until it has been paid.
      if (Date.now() <= due.getTime()) {
        this.keep(template, plan, due);
      } else {
        // `pay` catches its own errors, so a payment that fails doesn't break the chain, and the
        // next one is still planned.
        this.pay(template);
        this.keep(template, plan);
      }
    };
    // The extra millisecond matters: nextPayment still accepts an hour equal to now, so waking
    // exactly on it would plan the same payment twice. A payment 60 hours away takes waits of 24,
    // 24 and 12 hours, the last one a millisecond longer. With unref, waiting plans don't keep the
    // process alive.
    setTimeout(wake, Math.min(due.getTime() - Date.now() + 1, longestWait)).unref();
  }

  /**
   * Runs from a timer, where nobody could catch an error, so the message is left on the template
   * instead. It stays there until a later payment succeeds, or the plan is started anew or
   * cancelled.
   */
  private pay(template: Template): void {
    const { companyId, id: originTemplateId } = template;
    const documents = this.bank.get(Documents);
    const docDate = isoDay(new Date());
    try {
      // Today's date and the origin come after the template's own fields and so replace them.
      const { id } = documents.save(companyId, {
        ...template.document,
        docDate,
        originTemplateId,
        ignoreWarnings: true,
      });
      documents.sign(companyId, id);
      documents.send(companyId, id);
      template.errorMessage = undefined;
    } catch (objection) {
      template.errorMessage = (objection as Error).message;
    }
  }
}

/**
 * Gives back an absent or empty image as it is. A data: prefix or a line break is refused, as
 * neither fits the pattern.
 */
function checkImage(image?: string): string | undefined {
  if (image && !/^[A-Za-z0-9+/]+=*$/.test(image)) {
    throw new Refusal('3204', 'Не удалось прочитать изображение');
  }
  return image;
}

function named({ bank, company, query }: Call): Template {
  return bank.get(Templates).get(company.id, query.get('template_id'));
}

/** Who gets how much each time. */
function describePayment(bank: Bank, { companyId, document }: Template): string {
  const sum = writeSum(bank.get(Documents).sumOf(document, companyId));
  return [document['corrFullname'], sum].filter(Boolean).join(', ');
}

function statusOf({ errorMessage, plan }: Template): [status: string, caption: string] {
  // An error goes before a plan: after a failed payment the template shows the error although its
  // plan goes on.
  if (errorMessage) {
    return ['error', 'Ошибка автоплатежа'];
  }
  return plan ? ['planed', 'Автоплатеж'] : ['new', 'Действует'];
}

export const templateRoutes: Routes = {
  'GET rest/corp/template/list': ({ bank, company }) => ({
    template: bank
      .get(Templates)
      .of(company.id)
      .map((template, index) => {
        const { id, name, description, document, errorMessage } = template;
        const [status, statusCaption] = statusOf(template);
        const { docModule, docType } = document;
        return {
          id,
          name,
          description,
          docModule,
          docType,
          status,
          statusCaption,
          errorMessage,
          orderNum: `${index + 1}`,
        };
      }),
    templateWithImage: bank
      .get(Templates)
      .of(company.id)
      .filter(({ image }) => image)
      .map(({ id, image }) => ({ id, image })),
  }),

  'POST rest/corp/payment_services/update_template': ({ bank, body, company }) => {
    const templates = bank.get(Templates);
    const { id, document } = templates.get(company.id, `${body.id}`);
    // The request may hold only the changed fields, as they are laid over the old document. Its id
    // isn't kept in the document, since `complete` drops it.
    templates.changeDocument(company.id, id, { ...document, ...body });
    return { id, docModule: document['docModule'], docType: document['docType'] };
  },

  'GET rest/corp/template/get_by_id': (call) => ({ ...named(call).document, id: named(call).id }),

  'POST rest/corp/template/create_by_id': ({ bank, body, company, query }) => {
    // The saved payment is passed whole; `create` strips its number, date and status.
    const document = bank.get(Documents).get(company.id, query.get('document_id') ?? '');
    return { id: bank.get(Templates).create(company.id, body, document) };
  },

  'POST rest/corp/template/modify': ({ bank, body, company }) => {
    const template = bank.get(Templates).get(company.id, `${body.id}`);
    if (!body.name?.trim()) {
      throw new Refusal('3202', 'Укажите название шаблона');
    }
    // An absent image keeps the old picture, an empty one clears it. The check comes before the
    // assignment, so a refused image leaves the name unchanged too.
    const image = checkImage(body.image) ?? template.image;
    Object.assign(template, { name: body.name, description: body.description, image });
    return {};
  },

  'POST rest/corp/template/delete': ({ bank, company, query }) => {
    bank.get(Templates).delete(company.id, query.get('template_id'));
    return {};
  },

  'GET rest/corp/template/plan/get_by_id': (call) => describePlan(named(call).plan),

  'POST rest/corp/template/plan/request/v2': ({ bank, body, company, user }) => {
    const records = bank.get(Templates);
    const { templateId, ...plan } = body;
    const template = records.get(company.id, `${templateId}`);
    if (user.mayNotSign) {
      throw new Refusal('3207', 'Автоплатеж подключает тот, кто подписывает документы компании');
    }
    // Refuses before a code is sent, for example, a single payment whose day has passed.
    if (!nextPayment(plan)) {
      throw new Refusal('3205', 'По этому графику не будет ни одного платежа');
    }
    const docId = records.newId();
    // Remembers the payee and the sum as the message states them, to compare at confirmation.
    const purpose = describePayment(bank, template);
    const code = new SentCode(
      bank,
      user.phone,
      (digits) => `Код для автоплатежа "${template.name}": ${digits}. ${purpose} ${writeRhythm(plan)}`,
    );
    records.requests.set(docId, { template, plan, purpose, code });
    return {
      docId,
      confirmData: {
        type: 'INPUT_CODE',
        attempts: '3',
        leftAttempts: '3',
        timeout: `${SentCode.life}`,
        text: `Введите код из СМС, чтобы банк платил по шаблону "${template.name}"`,
      },
    };
  },

  'POST rest/corp/template/plan/confirm': ({ bank, company, query }) => {
    const request = bank.get(Templates).requests.get(query.get('docId') ?? '');
    // A missing request gives undefined here, so it is refused in the same way as another
    // company's.
    if (request?.template.companyId !== company.id) {
      throw new Refusal('3203', 'Запрос на автоплатеж не найден');
    }
    // The template may have been edited since the code was sent. If the sum was 3990 then and is 7
    // now, the texts differ, and a code given for the old sum doesn't start the plan.
    if (request.purpose !== describePayment(bank, request.template)) {
      throw new Refusal('3206', 'Шаблон изменился. Подключите автоплатеж заново.');
    }
    const isRight = request.code.accept(query.get('result'));
    if (isRight) {
      bank.get(Templates).startPlan(request.template, request.plan);
    }
    return {
      confirmResult: {
        success: `${isRight}`,
        message: isRight ? 'Автоплатеж подключен' : 'Неверный код',
        leftAttempts: `${request.code.attemptsLeft}`,
      },
    };
  },

  'POST rest/corp/template/plan/cancel': (call) => {
    const template = named(call);
    // Has to be read before the next line clears the plan.
    const hadPlan = !!template.plan;
    Object.assign(template, { plan: undefined, errorMessage: undefined });
    return hadPlan
      ? { result: 'true' }
      : { result: 'false', errorMessage: 'По этому шаблону нет автоплатежа' };
  },
};
