import { Refusal } from '../bank.ts';
import type { Bank } from '../bank.ts';
import type { Call, Routes } from '../core/area.ts';
import { SentCode } from '../core/codes.ts';
import { counterparties } from '../core/counterparties.ts';
import { Documents } from '../core/documents.ts';
import type { Party } from '../core/ledger.ts';
import { requisites } from '../core/parties.ts';
import { Accounts } from '../products/accounts.ts';
import { describePlan } from './template-plans.ts';
import type { PlanOrder } from './template-plans.ts';

type Fields = Record<string, unknown>;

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
];

interface Description {
  name?: string;
  description?: string;
  /** Bare Base64. */
  image?: string;
}

interface Template extends Description {
  id: string;
  companyId: string;
  /** The payment that it makes. */
  document: Fields;
  plan?: PlanOrder;
  errorMessage?: string;
}

/** Payments that companies keep to repeat them, and when the bank is to pay by them. */
export class Templates {
  /** Plans whose confirmation the bank waits for, by the id that it gave them. */
  readonly requests = new Map<string, { template: Template; plan: PlanOrder; code: SentCode }>();
  private readonly all = new Map<string, Template>();
  private readonly bank: Bank;
  private lastId = 900_000;

  constructor(bank: Bank) {
    this.bank = bank;
    this.addFirst();
  }

  of(companyId: string): Template[] {
    return [...this.all.values()].filter((template) => template.companyId === companyId);
  }

  has(companyId: string, id: unknown): boolean {
    return this.all.get(`${id}`)?.companyId === companyId;
  }

  get(companyId: string, id: string | null): Template {
    if (!this.has(companyId, id)) {
      throw new Refusal('3201', 'Шаблон не найден');
    }
    return this.all.get(`${id}`)!;
  }

  create(companyId: string, { name, description, image }: Description, document: Fields): string {
    if (!name?.trim()) {
      throw new Refusal('3202', 'Укажите название шаблона');
    }
    const id = this.newId();
    const completed = this.complete(companyId, document);
    this.all.set(id, { id, companyId, name, description, image: checkImage(image), document: completed });
    return id;
  }

  changeDocument(companyId: string, id: string, document: Fields): string {
    this.get(companyId, id).document = this.complete(companyId, document);
    return id;
  }

  delete(companyId: string, id: string | null): void {
    this.all.delete(this.get(companyId, id).id);
  }

  newId(): string {
    return `${++this.lastId}`;
  }

  private complete(companyId: string, document: Fields): Fields {
    const kind = this.bank.get(Documents).kindOf(`${document['docType']}`);
    return { docModule: 'qorsaul', ...document, ...kind.complete?.(document, companyId) };
  }

  private addFirst(): void {
    const account = this.bank.get(Accounts).find('1001', '40702810600000004821');
    const owner = { name: 'ООО "Ромашка"', inn: '7709123453', kpp: '770901001', account: account.number };
    const add = (
      name: string,
      payee: Party,
      amount: number,
      description: string,
      more: Partial<Template>,
    ) => {
      const id = this.newId();
      const document = {
        ...requisites(owner, payee, account.id),
        docModule: 'qorsaul',
        docType: 'doc_platpor',
        corrType: 'UL',
        ndsTypeId: '4081',
        urgenttype: '5',
        sendtype: '1',
        amount,
        description,
        ...more.document,
      };
      const summary = JSON.stringify({ amount: `${amount}`, currency: 'RUB', description: payee.name });
      this.all.set(id, { id, companyId: '1001', name, description: summary, ...more, document });
    };
    add(
      'Аренда помещения',
      counterparties.landlord,
      145_000,
      'Аренда помещения по договору № 17-А. В том числе НДС 22%',
      { plan: { triggerType: 'month', day: '5', hour: '11', notifyCount: '1', notifyType: 'day' } },
    );
    add('Связь и интернет', counterparties.telecom, 3_990, 'Услуги связи. В том числе НДС 22%', {});
    add('Единый налоговый платеж', counterparties.taxOffice, 86_400, 'Единый налоговый платеж', {
      document: {
        corrType: 'NALOG',
        ndsTypeId: '4084',
        stat: '01',
        kbk: '18201061201010000510',
        okato: '45381000',
        ground: '0',
        tax1: '0',
        taxdocnum: '0',
        taxdocdate: '0',
        uin: '0',
      },
    });
    add(
      'Доставка саженцев',
      counterparties.transport,
      12_350,
      'Доставка по договору № 44. НДС не облагается',
      {
        document: { corrType: 'IP', ndsTypeId: '4084' },
        errorMessage: 'Недостаточно средств на счете',
      },
    );
  }
}

function checkImage(image?: string): string | undefined {
  if (image && !/^[A-Za-z0-9+/]+=*$/.test(image)) {
    throw new Refusal('3204', 'Не удалось прочитать изображение');
  }
  return image;
}

function named({ bank, company, query }: Call): Template {
  return bank.get(Templates).get(company.id, query.get('template_id'));
}

function statusOf({ errorMessage, plan }: Template): [status: string, caption: string] {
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
    templates.changeDocument(company.id, id, { ...document, ...body });
    return { id, docModule: document['docModule'], docType: document['docType'] };
  },

  'GET rest/corp/template/get_by_id': (call) => named(call).document,

  'POST rest/corp/template/create_by_id': ({ bank, body, company, query }) => {
    const document = bank.get(Documents).get(company.id, query.get('document_id') ?? '');
    const payment = Object.entries(document).filter(([field]) => !ofOneDocument.includes(field));
    return { id: bank.get(Templates).create(company.id, body, Object.fromEntries(payment)) };
  },

  'POST rest/corp/template/modify': ({ bank, body, company }) => {
    const template = bank.get(Templates).get(company.id, `${body.id}`);
    if (!body.name?.trim()) {
      throw new Refusal('3202', 'Укажите название шаблона');
    }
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
    const docId = records.newId();
    const code = new SentCode(
      bank,
      user.phone,
      (digits) => `Код для автоплатежа "${template.name}": ${digits}`,
    );
    records.requests.set(docId, { template, plan, code });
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
    if (request?.template.companyId !== company.id) {
      throw new Refusal('3203', 'Запрос на автоплатеж не найден');
    }
    const isRight = request.code.accept(query.get('result'));
    if (isRight) {
      Object.assign(request.template, { plan: request.plan, errorMessage: undefined });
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
    const hadPlan = !!template.plan;
    template.plan = undefined;
    return hadPlan
      ? { result: 'true' }
      : { result: 'false', errorMessage: 'По этому шаблону нет автоплатежа' };
  },
};
