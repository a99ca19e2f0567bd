import { TestBed } from '@angular/core/testing';
import { Observable, Subject, firstValueFrom, of, throwError } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { ErrorModel } from '@/core/http';
import { ModalService, Question } from '@/ui/dialogs';
import { DocumentIdentity, DocumentReference } from '../kinds/document-identity';
import { DocumentModelBase } from '../models/document-model-base';
import { MoneyDocumentModel } from '../models/money-document-model';
import { DocumentService } from '../service/document-service';
import { ChangeGuard, KnownRecord } from './change-guard';

const getDocumentByIds = vi.fn<() => Observable<DocumentModelBase[]>>();
let guard: ChangeGuard;
let questions: string[];
let answer: boolean;

beforeEach(() => {
  questions = [];
  answer = true;
  const confirm = async ({ message = '' }: Question) => {
    questions.push(message);
    return answer;
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: DocumentService, useValue: { getDocumentByIds } },
      { provide: ModalService, useValue: { confirm } },
    ],
  });
  guard = TestBed.inject(ChangeGuard);
});

describe('before a form saves over a record', () => {
  const stored = (record: object) => ({ toDto: () => record });
  const payment = {
    id: '7',
    amount: 48_600,
    description: 'Аренда за май',
    corrAccNumber: '4070281060000004821',
  };
  /** What the user changes in the form. */
  const own = stored({ ...payment, description: 'Аренда за июнь' });
  let record: KnownRecord;

  beforeEach(() => (record = { seen: payment }));

  it.each<[name: string, now: object, question?: RegExp]>([
    ['nothing', payment],
    ['what the bank writes by itself', { ...payment, id: 7, docNumber: '12', opertype: '01' }],
    ['an own save without an answer', { ...payment, description: 'Аренда за июнь' }],
    ['the sum', { ...payment, amount: '480600.00' }, /<br>Сумма: 480\s600,00\.<br>/],
    ['an addition', { ...payment, email: '<b>les@example.org' }, /Email: &#60;b&#62;les@example.org/],
    ['something without a name', { ...payment, ndsTypeId: '5' }, /другие данные/],
  ])('asks only about what a colleague has changed: %s', async (_, now, question) => {
    answer = false;
    expect(await guard.mayOverwrite(record, own, () => of(stored(now)))).toBe(!question);
    expect(questions).toEqual(question ? [expect.stringMatching(question)] : []);
  });

  it('asks no more once the user has decided, and never where nothing was there', async () => {
    const now = stored({ ...payment, amount: 5 });
    for (const asked of [record, record, {}]) {
      expect(await guard.mayOverwrite(asked, own, () => of(now))).toBe(true);
    }
    expect(questions).toHaveLength(1);
  });

  it('goes by what the bank made of the last save, however late it tells', async () => {
    const saved = new Subject<ReturnType<typeof stored>>();
    guard.rememberSaved(record, () => saved);
    const completed = { ...payment, description: 'Аренда за июнь. Без НДС' };
    const changed = { ...completed, amount: 480_600 };
    const askings = [completed, changed].map((now) => guard.mayOverwrite(record, own, () => of(stored(now))));
    saved.next(stored(completed));
    expect(await Promise.all(askings)).toEqual([true, true]);
    expect(questions).toEqual([expect.stringMatching(/<br>Сумма: 480\s600,00\.<br>/)]);
  });

  it.each([
    ['the record is gone', of(undefined), 'создайте новую'],
    ['the bank does not answer', throwError(() => new ErrorModel()), 'ничего не сохранено'],
  ])('saves nothing when %s', async (_, now, text) => {
    const asking = guard.mayOverwrite(record, own, () => now);
    await expect(asking).rejects.toMatchObject({ ErrorText: expect.stringContaining(text) });
  });
});

describe('before documents are signed', () => {
  const payment = {
    id: '7',
    accId: '11',
    amount: 48_600,
    corrAccNumber: '40702810600000004821',
    corrBankBik: '044525225',
    corrFullname: 'ООО "Северный лес"',
    description: 'Оплата по счету № 17',
    docDate: '2026-12-27',
    kbk: '18210102010011000110',
    status: 'new',
    signStatus: '0',
    changestamp: '2026-12-27T10:00:00Z',
  };
  const changestamp = '2026-12-27T10:05:00Z';
  /** Its page offers only to make a copy: whoever was told to try again would pay twice. */
  const sent = { signStatus: '2', status: 'for_send' };

  function read(record: object): MoneyDocumentModel {
    const document = new MoneyDocumentModel('qorsaul', 'doc_platpor');
    document.fromDto(record);
    return document;
  }

  /** What the user hears when they sign what they see, while the bank has this. */
  async function check(
    shown: DocumentReference | DocumentReference[],
    now: Observable<DocumentModelBase[]>,
  ): Promise<string> {
    getDocumentByIds.mockReturnValue(now);
    return firstValueFrom(guard.readUnchanged(shown)).then(
      () => 'as read',
      ({ ErrorText }: ErrorModel) => ErrorText ?? '',
    );
  }

  it.each<[name: string, now: object, expected: string | RegExp]>([
    ['nothing', {}, 'as read'],
    ['the way in which a number is written', { amount: '48600.00' }, 'as read'],
    [
      'the way in which words are written',
      { corrFullname: 'ООО «СЕВЕРНЫЙ ЛЕС»', description: ' Оплата по  счету №17' },
      'as read',
    ],
    ['the first of two signatures', { signStatus: '1' }, 'as read'],
    ['what a form sends along', { agreeRules: 'true', okato: '0' }, 'as read'],
    ['the sum', { amount: 480_600 }, /Теперь это: ООО "Северный лес", 480\s600,00\s₽\. Проверьте/],
    ['the payee', { corrFullname: 'ООО "Чужой берег"' }, /Чужой берег/],
    [
      "the payee's account",
      { corrAccNumber: '40702810600000009999' },
      /₽, счёт получателя 40702810600000009999\./,
    ],
    ['the bank', { corrBankBik: '044525112' }, /₽, БИК 044525112\./],
    ['the day', { docDate: '2026-12-28' }, /₽, дата 28\.12\.2026\./],
    ['the budget code', { kbk: '18210301000011000110' }, /₽, КБК 18210301000011000110\./],
    ['the purpose', { description: 'Оплата по счету № 71' }, /₽, назначение «Оплата по счету № 71»\./],
    ['the account that pays', { accId: '12' }, /₽, другой счёт списания\./],
    ['something more', { revenueTypeCode: '1' }, /₽, код вида дохода 1\./],
    ['something less', { kbk: null }, /₽, КБК: нет\./],
    ['something without a name', { ndsTypeId: '5' }, /₽, другие данные\./],
    [
      'that besides something else',
      { ndsTypeId: '5', revenueTypeCode: '1' },
      /₽, код вида дохода 1, другие данные\./,
    ],
    ['a file', { attach: { id: '1', fileName: 'Договор.pdf' } }, /₽, файл Договор\.pdf\./],
    ['a signature', { signStatus: '2' }, /₽, «Подписан»\. Проверьте его и попробуйте ещё раз\.$/],
    ['all that was to do', sent, /₽, «В обработке»\.$/],
    ['their mind', { ...sent, status: 'cancel' }, /₽, «Отозван»\.$/],
  ])('hears what a colleague has changed: %s', async (_, change, expected) => {
    const now = of([read({ ...payment, changestamp, ...change })]);
    const row = Object.assign(new DocumentIdentity('qorsaul', 'doc_platpor', '7'), { Model: read(payment) });
    expect(await check(row, now)).toMatch(expected);
  });

  it.each<[name: string, shown: object]>([
    ['a short list', { id: '7', amount: 48_600, changestamp: payment.changestamp }],
    ['a request that the app has just made', { id: '7' }],
  ])('takes nothing for changed that only the bank tells: %s', async (_, shown) => {
    expect(await check(read(shown), of([read(payment)]))).toBe('as read');
  });

  it.each<[name: string, seen: KnownRecord['seen'], now: object, expected: string | RegExp]>([
    ['a colleague', read(payment).toDto(), { description: 'Возврат займа' }, /назначение «Возврат займа»/],
    ['nobody', Promise.resolve(read(payment).toDto()), {}, 'as read'],
    ['nobody, as far as one knows', undefined, { description: 'ОПЛАТА. Без НДС' }, 'as read'],
    ['a colleague, as the sum tells', undefined, { amount: 480_600 }, /480\s600,00\s₽/],
    ['nobody, while an answer stays away', new Promise(() => undefined), {}, 'as read'],
  ])('knows who has changed what a form has saved: %s', async (_, seen, change, expected) => {
    const form = { Id: '7', stored: { seen }, toModel: () => read(payment) };
    expect(await check(form, of([read({ ...payment, ...change })]))).toMatch(expected);
  });

  it.each<[name: string, files: string[], expected: string | RegExp]>([
    ['nobody', ['Счёт.pdf', 'Акт.pdf', 'Акт.pdf'], 'as read'],
    ['nobody, while the bank has yet to list the new ones', ['Счёт.pdf'], 'as read'],
    [
      'a colleague who added one',
      ['Счёт.pdf', 'Акт.pdf', 'Акт.pdf', 'Договор.pdf'],
      /₽, файл Договор\.pdf\./,
    ],
    ['a colleague who added one of the same name', ['Счёт.pdf', 'Счёт.pdf'], /₽, файл Счёт\.pdf\./],
    ['a colleague who removed one', ['Акт.pdf', 'Акт.pdf'], /₽, удалён файл Счёт\.pdf\./],
  ])('knows who has changed the files of a form: %s', async (_, files, expected) => {
    const attach = (...names: string[]) =>
      read({ ...payment, attach: names.map((fileName, index) => ({ id: `${index}`, fileName })) });
    // It had one, and the user adds two of one name.
    const typed = Object.assign(attach('Счёт.pdf'), { Files: [1, 2].map(() => new File(['1'], 'Акт.pdf')) });
    const form = { Id: '7', stored: { seen: typed.toDto() }, toModel: () => typed };
    expect(await check(form, of([attach(...files)]))).toMatch(expected);
  });

  it.each<[name: string, now: object[], expected: RegExp]>([
    ['changed', [{ amount: 5 }, {}, {}], /изменились: ООО "Северный лес", 5,00\s₽\. Проверьте их и/],
    ['changed or deleted', [{ amount: 5 }, {}], /5,00\s₽; один удалён\. Проверьте оставшиеся и/],
    ['sent', [{}, sent, {}], /: ООО "Северный лес", 48\s600,00\s₽, «В обработке»\. Проверьте оставшиеся и/],
    ['all sent or deleted', [sent, sent], /«В обработке»; один удалён\.$/],
  ])('names those of several that were %s, and what is left to do', async (_, now, expected) => {
    const several = (changes: object[]) =>
      changes.map((change, index) => read({ ...payment, id: `${index}`, ...change }));
    expect(await check(several([{}, {}, {}]), of(several(now)))).toMatch(expected);
  });

  it('tells but once that a bank lists a document otherwise than it is, and again of a page that is out of date', async () => {
    const now = of([read(payment)]);
    const list = (change: object) => read({ ...payment, ...change });
    const [first, second] = [list({ amount: 1 }), list({ amount: 1 })];
    expect(await check(first, now)).toMatch(/изменился/);
    expect(await check(first, now)).toMatch(/изменился/);
    expect(await check(second, now)).toBe('as read');
    // A token's signing compares twice.
    expect(await check(second, now)).toBe('as read');
    expect(await check(list({ amount: 0 }), now)).toBe('as read');
  });

  it('tells again of a change that was taken back and made again', async () => {
    const changed = (stamp: string) => of([read({ ...payment, amount: 99_000, changestamp: stamp })]);
    const form = { Id: '7', stored: { seen: read(payment).toDto() }, toModel: () => read(payment) };
    for (const see of [() => read(payment), () => form]) {
      expect(await check(see(), changed('2026-12-27T10:05:00Z'))).toMatch(/99\s000,00/);
      expect(await check(see(), changed('2026-12-27T10:07:00Z'))).toMatch(/99\s000,00/);
      expect(await check(see(), changed('2026-12-27T10:07:00Z'))).toBe('as read');
    }
  });

  it('tells again of a file that was gone for a while, and to another form of the document', async () => {
    const attach = (...names: string[]) =>
      read({ ...payment, attach: names.map((fileName, index) => ({ id: `${index}`, fileName })) });
    const open = () => ({ Id: '7', stored: { seen: attach().toDto() }, toModel: () => attach() });
    const form = open();
    const results = [];
    for (const [one, names] of [
      [form, ['Договор.pdf']],
      [form, ['Договор.pdf']],
      [form, []],
      [form, ['Договор.pdf']],
      [open(), ['Договор.pdf']],
    ] as const) {
      results.push((await check(one, of([attach(...names)]))) === 'as read');
    }
    expect(results).toEqual([false, true, true, false, false]);
  });

  it('tells but once what a bank makes of each save of a form', async () => {
    const made = (stamp: string) => read({ ...payment, amount: 48_601, changestamp: stamp });
    const form = { Id: '7', stored: { seen: made('').toDto() }, toModel: () => read(payment) };
    expect(await check(form, of([made('2026-12-27T10:05:00Z')]))).toMatch(/48\s601,00/);
    expect(await check(form, of([made('2026-12-27T10:07:00Z')]))).toBe('as read');
  });

  it('keeps nothing of what it told when the user goes to another company', async () => {
    const list = () => read({ ...payment, amount: 1 });
    const now = of([read(payment)]);
    expect(await check(list(), now)).toMatch(/изменился/);
    TestBed.inject(GlobalEventService).setCompany('2');
    expect(await check(list(), now)).toMatch(/изменился/);
  });

  it('takes the lines of a payroll for the same in any order, with any ids and in capitals', async () => {
    const sheet = (...payrollLines: object[]) =>
      Object.assign(new DocumentModelBase('qorsaul_zp', 'payroll'), {
        Id: '7',
        toDto: () => ({ payrollLines }),
      });
    const [orlov, lebedev] = [
      { id: '1', fullName: 'Орлов', amount: '100' },
      { id: '2', fullName: 'Лебедев', amount: '200' },
    ];
    const shown = sheet(orlov, lebedev);
    const compare = (...lines: object[]) => check(shown, of([sheet(...lines)]));
    expect(await compare({ ...lebedev, id: '8' }, { ...orlov, id: '9', fullName: 'ОРЛОВ' })).toBe('as read');
    expect(await compare(lebedev, { ...orlov, amount: '300' })).toMatch(/ФИО Орлов, сумма 300,00/);
    expect(await compare(lebedev, { ...orlov, bic: '044525225' })).toBe('as read');
    // A list may show the payroll without its lines.
    expect(await check(sheet(), of([sheet(orlov)]))).toBe('as read');
  });

  it('lets nothing pass that could not be read', async () => {
    const now = throwError(() => new ErrorModel());
    expect(await check(read(payment), now)).toMatch(/ничего не подписано и не отправлено/);
    expect(await check(new DocumentIdentity('qorsaul', 'request_cancel', '8'), now)).toBe('as read');
  });
});
