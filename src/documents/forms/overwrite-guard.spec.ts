import { TestBed } from '@angular/core/testing';
import { Subject, of, throwError } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { ModalService, Question } from '@/ui/dialogs';
import { OverwriteGuard } from './overwrite-guard';

const stored = (record: object) => ({ toDto: () => record });
const payment = {
  id: '7',
  amount: 48_600,
  description: 'Аренда за май',
  corrAccNumber: '4070281060000004821',
};
/** What the user changes in the form. */
const own = stored({ ...payment, description: 'Аренда за июнь' });

let questions: string[];
let guard: OverwriteGuard;
let answer: boolean;
const form = {};

beforeEach(() => {
  questions = [];
  answer = true;
  const confirm = async ({ message = '' }: Question) => {
    questions.push(message);
    return answer;
  };
  TestBed.configureTestingModule({ providers: [{ provide: ModalService, useValue: { confirm } }] });
  guard = TestBed.inject(OverwriteGuard);
  guard.begin(form, stored(payment));
});

it.each<[name: string, now: object, question?: RegExp]>([
  ['nothing', payment],
  ['what the bank writes by itself', { ...payment, id: 7, docNumber: '12', opertype: '01' }],
  ['an own save without an answer', { ...payment, description: 'Аренда за июнь' }],
  ['the sum', { ...payment, amount: '480600.00' }, /<br>Сумма: 480\s600,00\.<br>/],
  ['an addition', { ...payment, email: '<b>les@example.org' }, /Email: &#60;b&#62;les@example.org/],
  ['something without a name', { ...payment, urgenttype: '5' }, /другие данные/],
])('asks only about what a colleague has changed: %s', async (_, now, question) => {
  answer = false;
  expect(await guard.mayOverwrite(form, own, () => of(stored(now)))).toBe(!question);
  expect(questions).toEqual(question ? [expect.stringMatching(question)] : []);
});

it('asks no more once the user has decided, and never before a form was filled', async () => {
  const now = stored({ ...payment, amount: 5 });
  for (const asked of [form, form, {}]) {
    expect(await guard.mayOverwrite(asked, own, () => of(now))).toBe(true);
  }
  expect(questions).toHaveLength(1);
});

it('goes by what the bank made of the last save, however late it tells', async () => {
  const saved = new Subject<ReturnType<typeof stored>>();
  guard.beginAnew(form, () => saved);
  const completed = { ...payment, description: 'Аренда за июнь. Без НДС' };
  const changed = stored({ ...completed, amount: 480_600 });
  const askings = [completed, changed].map((now) =>
    guard.mayOverwrite(form, own, () => of('toDto' in now ? now : stored(now))),
  );
  saved.next(stored(completed));
  expect(await Promise.all(askings)).toEqual([true, true]);
  expect(questions).toEqual([expect.stringMatching(/<br>Сумма: 480\s600,00\.<br>/)]);
});

it.each([
  ['the record is gone', of(undefined), 'создайте новую'],
  ['the bank does not answer', throwError(() => new ErrorModel()), 'ничего не сохранено'],
])('saves nothing when %s', async (_, now, text) => {
  const asking = guard.mayOverwrite(form, own, () => now);
  await expect(asking).rejects.toMatchObject({ ErrorText: expect.stringContaining(text) });
});
