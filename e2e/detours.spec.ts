import type { Locator, Page } from '@playwright/test';
import { Answer } from '../bank/bank.ts';
import type { Bank } from '../bank/bank.ts';
import { Documents } from '../bank/core/documents.ts';
import { counterparties } from '../bank/core/counterparties.ts';
import { accountNumber, taxNumber } from '../bank/core/requisites.ts';
import { receivers } from '../bank/salary/payrolls.ts';
import type { RunningBank } from '../bank/server.ts';
import { pressEscape } from './controls.ts';
import { filed } from './filed.ts';
import { logIn } from './log-in.ts';
import { closeMessage } from './other.ts';
import { Walk } from './pages.ts';
import { payeeBank, treasury } from './pay.ts';
import { expect, test } from './test.ts';

/** What is typed or chosen in a field, as it then shows; `true` presses, ticks or unfolds, and `false` undoes it. */
type Step = [field: string, value: string | boolean];

interface Form {
  address: string | ((bank: Bank) => string);
  /** Fills the empty form. */
  straight: Step[];
  /** What else people do on their way to the same end. */
  detours: Step[];
  /** Another form in which they begin then, and how it leads to this one. */
  before?: { address: string; steps: Step[] };
}

const [partner, season] = receivers;
const { kotov, gardens, taxOffice } = counterparties;

const forms: Record<string, Form> = {
  'a payment in rubles': {
    address: 'operations/payment-order-rub',
    straight: [
      ['Дополнительно', true],
      ['Наименование контрагента', kotov.name],
      ['Сумма перевода', '1 250,50'],
      ['Откуда списать', '*4821'],
      ['Оплатить из кредитных средств', false],
      ['Тип расчёта НДС', 'НДС 22%'],
      ['Вид платежа', 'Электронно'],
      ['Очередность:', '5'],
      ['Код вида дохода (Наз.пл. (20))', ''],
      ['Уведомить об оплате', false],
      ['Назначение платежа', 'Счет 17. В том числе НДС 22% 180.33 р.'],
    ],
    detours: [
      ['Наименование контрагента', gardens.name],
      ['Наименование контрагента', 'ООО "Новая изба"'],
      ['Сумма перевода', '1 000,00'],
      ['Откуда списать', '*0077'],
      ['Тип расчёта НДС', 'Без НДС'],
      ['Назначение платежа', 'Аренда'],
      ['Назначение платежа', ''],
      ['Оплатить из кредитных средств', true],
      ['Кредитный договор', 'КЛ-2025/77'],
      ['Вид платежа', 'Срочно'],
      ['Очередность:', '3'],
      ['Код вида дохода (Наз.пл. (20))', '1'],
      ['Уведомить об оплате', true],
      ['Email', 'mail@izba.example'],
    ],
  },
  'a payment to the budget': {
    address: 'operations/payment-order-budget/nalog',
    straight: [
      ['Дополнительно', true],
      ['Наименование контрагента', treasury],
      ['Код (22)', '0'],
      ['Сумма перевода', '1 250,50'],
      ['Откуда списать', '*4821'],
      ['Оплатить из кредитных средств', false],
      ['Оплата за третье лицо', false],
      ['Код вида дохода (Наз.пл. (20))', ''],
      ['Назначение платежа', 'Оплата по счету 17'],
    ],
    detours: [
      ['Сумма перевода', '1 000,00'],
      ['Оплата за третье лицо', true],
      ['Наименование третьего лица', 'ООО "Лютик"'],
      ['ИНН третьего лица', '7709543218'],
      ['КПП третьего лица', '770901001'],
      ['Назначение платежа', 'Налог'],
      ['Код вида дохода (Наз.пл. (20))', '1'],
    ],
    before: {
      address: 'operations/payment-order-rub',
      steps: [
        ['Дополнительно', true],
        ['Вид платежа', 'Срочно'],
        ['Очередность:', '3'],
        ['Наименование контрагента', 'УФК'],
        ['БИК', taxOffice.bankBik],
        ['Номер счёта', taxOffice.account],
        ['Бюджетный/налоговый платеж', true],
      ],
    },
  },
  'a transfer between own accounts': {
    address: 'operations/my-accounts',
    straight: [
      ['Откуда списать', '*4821'],
      ['Оплатить из кредитных средств', false],
      ['Куда зачислить:', '*0077'],
      ['Сумма перевода', '1 250,50'],
      ['Назначение платежа', 'На налоги'],
      ['Код вида дохода (Наз.пл. (20))', ''],
    ],
    detours: [
      ['Откуда списать', '*0077'],
      ['Куда зачислить:', '*6118'],
      ['Сумма перевода', '1 000,00'],
      ['Назначение платежа', ''],
      ['Код вида дохода (Наз.пл. (20))', '1'],
      ['Оплатить из кредитных средств', true],
      ['Кредитный договор', 'КЛ-2025/77'],
    ],
  },
  'a payment in dollars': {
    address: 'operations/payment-order-curr',
    straight: [
      ['Наименование получателя', 'NORD SEEDS GMBH'],
      ['Страна', 'GERMANY'],
      ['Город', 'Hamburg'],
      ['Адрес', 'Hafenstrasse 4'],
      ['Номер счёта или IBAN', 'DE89370400440532013000'],
      ['SWIFT-код банка', 'HNSADEHH'],
      ['Счёт списания', 'долларах'],
      ['Счет списания комиссии за Валютный контроль', '*4821'],
      ['Режим исполнения', 'Обычный'],
      ['Сумма списания', '1 200,55'],
      ['Назначение платежа', 'INVOICE 7'],
      ['Код валютной операции', '11200'],
      ['Ожидаемый срок поставки', ''],
      ['Комиссия', 'За счет получателя'],
      ['ФИО ответственного лица', 'Anna Ivanova'],
      ['Телефон ответственного лица', '+7 (916) 123-45-67'],
    ],
    detours: [
      ['Страна', 'CHINA'],
      ['SWIFT-код банка', 'GULF'],
      ['Счёт списания', 'евро'],
      ['Сумма списания', '1 000,00'],
      ['Код валютной операции', '11100'],
      ['Ожидаемый срок поставки', '20.05.2027'],
      ['Комиссия', 'За счет отправителя'],
    ],
  },
  'a purchase of dollars': {
    address: 'currency-exchange/buy',
    straight: [
      ['Валюта', 'USD'],
      ['Счёт списания', '*4821'],
      ['Счёт зачисления', 'долларах'],
      ['Сумма в валюте', '100,00'],
      ['ФИО ответственного лица', 'Иванова Анна'],
      ['Номер телефона ответственного лица', '+7 (916) 123-45-67'],
      ['Уведомить о переводе', false],
    ],
    detours: [
      ['Валюта', 'EUR'],
      ['Счёт списания', '*0077'],
      ['Счёт зачисления', 'евро'],
      ['Сумма в валюте', '50,00'],
      ['Уведомить о переводе', true],
    ],
  },
  'a payroll for a third party': {
    address: (bank) => `salary-project/create-payroll/${filed(bank, 'payroll')[0].id}`,
    straight: [
      ['Социальные и иные выплаты', false],
      ['Создать ведомость за третье лицо', true],
      ['Наименование юр.лица', season.companyName],
    ],
    detours: [
      ['Создать ведомость за третье лицо', false],
      ['Наименование юр.лица', partner.companyName],
      ['Наименование юр.лица', 'ООО "Лютик"'],
      ['Номер зарплатного счёта юр. лица', partner.accNumber],
      ['Социальные и иные выплаты', true],
    ],
  },
  'a claim for a tranche': {
    address: 'credit/6001/claim/tranche',
    straight: [
      ['Запрашиваемая сумма', '240 000,00'],
      ['Дата предоставления транша', '19.04.2027'],
      ['Расчетный счет для зачисления денежных средств', '*4821'],
      ['Цель кредита', 'Уплата налогов'],
      ['Выбрать платёжные поручения из списка', false],
    ],
    detours: [
      ['Запрашиваемая сумма', '1 000,00'],
      ['Выбрать платёжные поручения из списка', true],
      ['Выбрать всё', true],
    ],
  },
  'an order of a card': {
    address: 'cards/create/153010',
    straight: [
      ['Фамилия', 'Орлов'],
      ['Имя', 'Иван'],
      ['Фамилия и имя (латинскими буквами)', 'IVAN ORLOV'],
      ['Дата рождения', '01.02.1990'],
      ['Место рождения', 'Тула'],
      ['Гражданство', 'Россия'],
      ['Является резидентом Российской Федерации', true],
      ['Наименование документа', 'Паспорт гражданина РФ'],
      ['Серия', '4510'],
      ['Номер', '123456'],
      ['Орган, выдавший документ', 'МВД'],
      ['Код подразделения органа, выдавшего документ', '770-001'],
      ['Дата выдачи', '01.02.2015'],
      ['Почтовый индекс', '101000'],
      ['Адрес регистрации', 'Москва'],
      ['Адрес постоянного проживания совпадает с адресом регистрации', true],
      ['Номер телефона держателя карты', '+7 (912) 345-67-89'],
      ['Кодовое слово', 'сирень'],
      ['Необходима доставка выпущенной карты', false],
      ['Подключить СМС-информирование', false],
      ['С правилами открытия карты согласен', true],
    ],
    detours: [
      ['Является резидентом Российской Федерации', false],
      ['Данные миграционной карты', '4617'],
      ['Наименование документа', 'Иностранный паспорт'],
      ['Адрес постоянного проживания совпадает с адресом регистрации', false],
      ['Адрес постоянного проживания', 'Тула'],
      ['Необходима доставка выпущенной карты', true],
      ['Подключить СМС-информирование', true],
      ['Номер телефона', '+7 (912) 345-67-80'],
    ],
  },
  'a payee': {
    address: 'contragents/add',
    straight: [
      ['Физ. лицо', true],
      ['Фамилия', 'Белова'],
      ['Имя', 'Мария'],
      ['ИНН', taxNumber('7700123457')],
      ['Номер счёта', accountNumber('40817', '810', '77', payeeBank)],
      ['БИК банка', payeeBank],
      ['Email', ''],
    ],
    detours: [
      ['ИП', true],
      ['Юр. лицо', true],
      ['Наименование', 'ООО "Изба"'],
      ['КПП', '770001001'],
      ['ФИО', 'Иванова Анна'],
      ['Email', 'mail@izba.example'],
    ],
  },
};

const busy = { errorCode: '3024', errorText: 'Сервис занят' };
const sendButton = /^(Подписать и отправить|Отправить|Открыть|Сохранить)$/;
/** How a row of a list is taken: by a tap on it, or by typing it whole. */
const ways = ['tap', 'Enter', 'Применить'];

/** Fills forms as a person would, and remembers how. */
class User {
  steps: string[] = [];
  private readonly page: Page;
  private readonly bank: RunningBank;
  private readonly walk: Walk;

  constructor(page: Page, bank: RunningBank) {
    this.page = page;
    this.bank = bank;
    this.walk = new Walk(page, bank);
  }

  async open(address: Form['address']): Promise<void> {
    this.steps = [];
    await this.walk.open({ address: 'main', title: '' });
    await this.walk.open({ address, title: '' });
    const scan = this.form.locator('input[type=file]');
    if (await scan.count()) {
      const buffer = Buffer.from('%PDF-1.4');
      await scan.setInputFiles({ name: 'scan.pdf', mimeType: 'application/pdf', buffer });
    }
  }

  /** False if the field isn't there, or says so already. */
  async take([name, value]: Step, way = 'tap'): Promise<boolean> {
    const isText = typeof value === 'string';
    const roles = isText ? (['textbox', 'combobox'] as const) : (['checkbox', 'button', 'link'] as const);
    const field = roles
      .map((role) => this.page.getByRole(role, { name, exact: true, disabled: false }))
      .reduce((one, other) => one.or(other))
      .filter({ visible: true })
      .last();
    if (!(await field.evaluateAll(lacks, value))) {
      return false;
    }
    this.steps.push(`${name}: ${value}${way === 'tap' ? '' : ` (${way})`}`);
    if (!isText) {
      await field.click();
    } else if ((await field.getAttribute('role')) !== 'combobox') {
      // A field is left empty once: that, too, changes others.
      for (const text of ['', value]) {
        await field.focus();
        await field.fill(text);
        await field.blur();
      }
    } else if (value) {
      await this.choose(name, value, way);
    } else {
      await field.locator('..').getByRole('button', { name: 'Очистить' }).click();
    }
    await this.walk.rest();
    return true;
  }

  /** What the form shows, and the document that the bank gets, which refuses the rest. */
  async send(): Promise<{ shown: string; sent?: object }> {
    await this.walk.rest();
    const shown = await this.form.ariaSnapshot();
    const button = this.form.getByRole('button', { name: sendButton }).first();
    if (await button.isDisabled()) {
      return { shown };
    }
    this.steps.push('sends in vain');
    // Taps within a second count as one.
    await this.page.waitForTimeout(1000);
    await button.click();
    await this.walk.rest();
    const way = this.page.getByRole('button', { name: 'SMS-подпись' });
    if (await way.isVisible()) {
      await way.click();
    }
    await closeMessage(this.page, busy.errorText);
    await this.walk.rest();
    // What is sent empty says as little as what isn't sent.
    const sent = Object.entries(filed(this.bank)[0]).filter(
      ([name, value]) => !['id', 'docNumber', 'createStamp'].includes(name) && `${value ?? ''}`,
    );
    return { shown, sent: Object.fromEntries(sent) };
  }

  private get form(): Locator {
    return this.page.locator('ion-router-outlet > .ion-page:not(.ion-page-hidden)').last();
  }

  private async choose(name: string, value: string, way: string): Promise<void> {
    await this.form.getByRole('combobox', { name, exact: true }).click();
    const sheet = this.page.getByRole('dialog', { name, exact: true });
    const query = sheet.getByRole('combobox');
    await sheet.waitFor();
    if (await query.isVisible()) {
      await query.fill(value);
      await this.walk.rest();
    }
    const apply = sheet.getByRole('button', { name: 'Применить' });
    const option = sheet.getByRole('option', { name: value }).first();
    const isOffered = !!(await option.count());
    if (way === 'Enter' && (await query.isVisible())) {
      await query.press('Enter');
    } else if ((!isOffered || way === 'Применить') && (await apply.isVisible())) {
      await apply.click();
    } else if (isOffered) {
      await option.click();
    }
    await this.walk.rest();
    if (await sheet.isVisible()) {
      await pressEscape(this.page);
    }
  }
}

/** Whether the field is there and says something else. Runs in the browser. */
function lacks([field]: Element[], value: string | boolean): boolean {
  if (!field || field.matches('[readonly]')) {
    return false;
  }
  if (typeof value === 'boolean') {
    const isOn = ':checked, [aria-pressed=true], [aria-expanded=true], [aria-current=page]';
    return field.matches(isOn) !== value;
  }
  const isTyped = field instanceof HTMLInputElement || field instanceof HTMLTextAreaElement;
  const text = isTyped ? field.value : field.querySelector('.field__placeholder') ? '' : field.textContent;
  return value ? !text.includes(value) : !!text;
}

/** Picks at random, but the same for the same seed. */
function createPicker(seed: number): <T>(from: readonly T[]) => T {
  let state = seed * 1_000_003;
  return (from) => from[(state = (state * 48_271) % 2_147_483_647) % from.length];
}

test.use({ contextOptions: { reducedMotion: 'reduce' } });

/** Each number stands for a detour of its own: `DETOURS=1-50` tries many, and `DETOURS=17` one that failed again. */
const [first, last = first] = (process.env['DETOURS'] ?? '3').split('-').map(Number);
const seeds = Array.from({ length: last - first + 1 }, (_, index) => first + index);

for (const [name, { address, straight, detours, before }] of Object.entries(forms)) {
  test(`${name} sends what it shows, whatever detours led there`, async ({ page, bank }) => {
    test.setTimeout(120_000 * seeds.length);
    const user = new User(page, bank);
    /** Some fields change others, so they are looked over until all say what they should. */
    const goStraight = async (rounds: number) => {
      for (let isDone = false; !isDone; rounds--) {
        expect(rounds, `What was entered doesn’t stay:\n${user.steps.join('\n')}`).toBeGreaterThan(0);
        isDone = true;
        for (const step of straight) {
          isDone = !(await user.take(step)) && isDone;
        }
      }
    };
    bank.disturb('POST rest/corp/document/sign', { answer: new Answer(200, busy) });
    bank.disturb('POST rest/corp/dic/corr/v2', { answer: new Answer(200, busy), afterwards: true });
    await logIn(page);
    // Files look otherwise once the bank has them.
    await page.addStyleTag({
      content:
        'h2:has(+ vn-stored-files), vn-stored-files, file-uploader-control { display: none !important }',
    });
    await user.open(address);
    await goStraight(2);
    const direct = await user.send();

    for (const seed of seeds) {
      // The bank would ask about a second one.
      bank.get(Documents).delete('1001', filed(bank)[0].id);
      const pick = createPicker(seed);
      const wander = async (steps: number) => {
        while (steps) {
          steps -= Number(await user.take(pick([...straight, ...detours]), pick(ways)));
        }
      };
      await user.open(before?.address ?? address);
      for (const step of before?.steps ?? []) {
        await user.take(step);
      }
      await wander(6);
      await goStraight(4);
      await wander(4);
      await user.send();
      await goStraight(4);
      expect.soft(await user.send(), `detour ${seed}:\n${user.steps.join('\n')}`).toEqual(direct);
    }
  });
}
