import { map, of, switchMap, throwError, timer } from 'rxjs';
import { ErrorModel } from '@/core/http';
import {
  LetterForm,
  dialogs,
  form,
  lose,
  lost,
  manager,
  press,
  read,
  setUpForm,
  stored,
  world,
} from '@/testing/document-form';
import type { AttachedFile } from '@/ui/forms/basic';
import { DocumentAttachment } from '../models/document-attachment';

setUpForm();

it('signs nothing while the bank keeps a removed file, and deletes no file twice', async () => {
  form.Id = '7';
  form.setAttachments([stored('a.pdf'), stored('b.pdf')]);
  form.Attachments.forEach((attachment) => form.deleteAttach(attachment));
  world.refusedFile = 'b.pdf';
  expect(await press('save_and_sign')).toEqual(['b.pdf остаётся']);
  expect(form.Attachments.map(({ Id }) => Id)).toEqual(['b.pdf']);
  await press('only_save');
  expect(world.done).toEqual(['detach a.pdf', 'detach b.pdf', 'save 7']);
});

it.each([
  ['among the stored ones while its document stays', '7', [0, 1]],
  ['in its field when its document is deleted', undefined, [1, 0]],
])('shows an uploaded file %s', async (_, id, counts) => {
  const letter = new LetterForm();
  letter.Id = id;
  letter.files.addFiles([new File(['1'], 'b.pdf')]);
  world.signing = of('cancelled');
  await press('save_and_sign', false, letter);
  expect([letter.files.CurrentValue.length, letter.Attachments.length]).toEqual(counts);
});

it('gives a file back to its field when nobody signs its document, at the second try, too', async () => {
  const letter = new LetterForm();
  letter.files.addFiles([new File(['1'], 'b.pdf')]);
  world.getDocumentByIds = () => of([Object.assign(read(lost), { Attachments: [stored('b.pdf')] })]);
  const shown: number[][] = [];
  for (const outcome of ['unknown', 'cancelled', 'signed'] as const) {
    world.signing = of(outcome);
    await press('save_and_sign', false, letter);
    shown.push([letter.files.CurrentValue.length, letter.Attachments.length]);
  }
  expect(shown).toEqual([
    [0, 1],
    [1, 0],
    [0, 1],
  ]);
  expect(world.done.filter((step) => /attach|delete/.test(step))).toEqual([
    'attach b.pdf to 7',
    'delete 7',
    'attach b.pdf to 7',
  ]);
});

it.each([
  ["a colleague's file", ['Акт.pdf'], ['Акт.pdf', 'Договор.pdf']],
  ['files that nobody can tell apart', ['Акт.pdf', 'Акт.pdf'], ['Акт.pdf', 'Акт.pdf']],
])('keeps an unsigned document with %s', async (_, own, all) => {
  const letter = new LetterForm();
  letter.files.setFiles(own.map((name) => new File(['1'], name)));
  const files = all.map((fileName, id) => new DocumentAttachment({ id, fileName }, '7'));
  world.getAttachFiles = () => of(files);
  world.getDocumentByIds = () => of([Object.assign(read(lost), { Attachments: files })]);
  for (const outcome of ['unknown', 'cancelled'] as const) {
    world.signing = of(outcome);
    await press('save_and_sign', false, letter);
  }
  expect([letter.Id, letter.Attachments.length]).toEqual(['7', 2]);
  expect(dialogs.showAttention).toHaveBeenCalledOnce();
});

it.each([
  ['is gone', [], undefined],
  ['is still there', ['a.pdf'], 'Вложение не удалено. Попробуйте ещё раз.'],
])(
  'asks the bank after a deletion without an answer, and believes that the file %s',
  async (_, left, told) => {
    form.Id = '7';
    form.setAttachments([stored('a.pdf')]);
    manager.subscriberForDeleteAttach(form);
    world.deleteAttachFile = () => throwError(() => new ErrorModel());
    world.getAttachFiles = () => of(left.map(stored));
    form.deleteAttach(form.Attachments[0]);
    await vi.advanceTimersByTimeAsync(0);
    expect(form.Attachments.map(({ Id }) => Id)).toEqual(left);
    expect(dialogs.showError.mock.calls.map(([error]) => (error as ErrorModel).ErrorText)).toEqual(
      told ? [told] : [],
    );
  },
);

it('loses none of two files named alike when the upload of one gets no answer', async () => {
  const letter = new LetterForm();
  const files = ['one', 'two'].map((text) => new File([text], 'image.jpg'));
  letter.files.setFiles(files);
  letter.Id = '7';
  const kept: string[] = [];
  world.getAttachFiles = () =>
    of(kept.map((id) => new DocumentAttachment({ id, fileName: 'image.jpg' }, '7')));
  world.deleteAttachFile = ({ Id }) => of(void kept.splice(kept.indexOf(Id), 1));
  let isLost = true;
  world.addAttachFile = (file) => {
    if (isLost && file === files[1]) {
      return throwError(() => new ErrorModel());
    }
    kept.push(`${kept.length}${file.size}${files.indexOf(file)}`);
    return of({});
  };
  await press('only_save', false, letter);
  isLost = false;
  expect(await press('only_save', false, letter)).toEqual(['saved']);
  expect(kept.map((id) => id.at(-1)).sort()).toEqual(['0', '1']);
  expect([letter.files.CurrentValue.length, letter.Attachments.length]).toEqual([0, 2]);
});

it.each([
  ['goes', [], ['a.pdf']],
  ["stays where it may be a colleague's", ['b.pdf'], ['a.pdf', 'b.pdf', 'b.pdf']],
])('a file that was removed while the bank was asked for its files %s', async (_, added, expected) => {
  const letter = new LetterForm();
  letter.Id = '7';
  let kept: { id: string; fileName: string }[] = [];
  const keep = (fileName: string) => kept.push({ id: `${kept.length}`, fileName });
  const list = () => kept.map((file) => new DocumentAttachment(file, '7'));
  world.getAttachFiles = () => timer(1500).pipe(map(list));
  world.addAttachFile = ({ name }) => of(keep(name));
  world.deleteAttachFile = ({ Id }) => of(void (kept = kept.filter(({ id }) => id !== Id)));
  const [first, second] = ['a.pdf', 'b.pdf'].map((name) => new File(['1'], name));
  letter.files.setFiles([first, second]);
  world.signing = of('cancelled');
  await press('save_and_sign', false, letter);
  letter.files.deleteFile(second);
  added.forEach(keep);
  await vi.advanceTimersByTimeAsync(1000);
  const shown = [...letter.files.CurrentValue, ...letter.Attachments];
  expect(shown.length).toBe(expected.length);
  await press('only_save', false, letter);
  await vi.advanceTimersByTimeAsync(5000);
  expect(kept.map(({ fileName }) => fileName)).toEqual(expected);
});

it('marks a file that the bank has refused until it takes it', async () => {
  const letter = new LetterForm();
  const file = new File(['1'], 'b.pdf');
  letter.files.addFiles([file]);
  world.signing = of('cancelled');
  world.refusedFile = 'b.pdf';
  await press('save_and_sign', false, letter);
  expect(letter.files.errorOf(file)).toBe('Ошибка загрузки');
  world.refusedFile = '';
  await press('save_and_sign', false, letter);
  expect([letter.files.CurrentValue, letter.files.errorOf(file)]).toEqual([[file], '']);
});

it('puts its files in the place of those that the found document has already', async () => {
  await lose();
  form.chosen = [new File(['1'], 'b.pdf')];
  world.listing = () => of([lost]);
  world.choice = '7';
  world.saving = () => of({ id: 7 });
  await press('only_save');
  expect(world.done).toEqual(['look', 'show 7', 'detach b.pdf', 'save 7', 'attach b.pdf to 7']);
});

describe('after a deletion without an answer', () => {
  const fail = () => throwError(() => new ErrorModel());
  let letter: LetterForm;
  /** What the bank keeps. */
  let kept: DocumentAttachment[];

  const keep = (fileName: string, id: string) =>
    kept.push(new DocumentAttachment({ id: `${kept.length}`, fileName }, id));
  const namesIn = (id: string) =>
    kept.flatMap(({ DocumentId, FileName }) => (DocumentId === id ? FileName : [])).sort();

  /** Presses the button that saves the document `id`, which stays at the bank, and gives up there. */
  const giveUp = async (id: string) => {
    world.listing = () => of([]);
    world.saving = () => of({ id });
    world.signing = of('cancelled');
    await press('save_and_sign', false, letter);
    expect(letter.Id).toBeUndefined();
  };

  /** Removes the first file, and goes on in the document `id`. */
  const goOnIn = async (id: string) => {
    letter.files.deleteFile(letter.files.CurrentValue[0]);
    world.listing = () => of([{ ...lost, id }]);
    world.choice = id;
    world.saving = () => of({ id });
    world.signing = of('signed');
    expect(await press('save_and_sign', false, letter)).toEqual(['sent']);
  };

  beforeEach(() => {
    letter = new LetterForm();
    letter.files.setFiles(['Акт.pdf', 'Счёт.pdf'].map((name) => new File(['1'], name)));
    kept = [];
    world.addAttachFile = ({ name }, id) => of(keep(name, id));
    world.getAttachFiles = (id = '') => of(kept.filter(({ DocumentId }) => DocumentId === id));
    world.deleteAttachFile = ({ Id }) => of(void (kept = kept.filter((file) => file.Id !== Id)));
    world.deleteDocumentById = fail;
  });

  it.each([
    ['', ['7'], false],
    [', not even one whose upload got no answer', ['7'], true],
    [', nor after a second such deletion', ['7', '9'], false],
  ])('no removed file is left where the form goes on%s', async (_, ids, isUploadLost) => {
    const { addAttachFile } = world;
    world.addAttachFile = (file, id) =>
      addAttachFile(file, id).pipe(switchMap((answer) => (isUploadLost ? fail() : of(answer))));
    for (const id of ids) {
      await giveUp(id);
    }
    world.addAttachFile = addAttachFile;
    const id = ids.at(-1)!;
    keep('Договор коллеги.pdf', id);
    await goOnIn(id);
    expect(namesIn(id)).toEqual(['Договор коллеги.pdf', 'Счёт.pdf']);
    expect([letter.files.CurrentValue.length, letter.Attachments.length]).toEqual([0, 2]);
  });

  it('a form that could not go on there shows none of its files', async () => {
    await giveUp('7');
    world.deleteAttachFile = fail;
    world.listing = () => of([lost]);
    world.choice = '7';
    expect(await press('save_and_sign', false, letter)).not.toEqual(['sent']);
    expect([letter.Id, letter.Attachments]).toEqual([undefined, []]);
  });

  it("a colleague's document keeps its file of the same name", async () => {
    await giveUp('7');
    world.saving = fail;
    await press('only_save', false, letter);
    keep('Акт.pdf', '8');
    await goOnIn('8');
    expect(namesIn('8')).toEqual(['Акт.pdf', 'Счёт.pdf']);
  });
});

it('saves nothing without a file that was changed since it was chosen, and asks for it again', async () => {
  const letter = new LetterForm();
  const changed = new File(['1'], 'a.pdf');
  changed.slice = () => ({ text: () => Promise.reject(new DOMException('', 'NotReadableError')) }) as never;
  letter.files.setFiles([new File(['2'], 'b.pdf'), changed]);
  await press('only_save', false, letter);
  expect(world.done).toEqual([]);
  expect(letter.files.CurrentValue.map((file) => letter.files.errorOf(file))).toEqual([
    '',
    expect.stringContaining('Выберите его ещё раз'),
  ]);
});

it('hands the bank each file once', async () => {
  form.chosen = [new File(['1'], 'a.pdf')];
  await press('only_save');
  await press('only_save');
  expect(world.done).toEqual(['save', 'attach a.pdf to 7', 'look at 7', 'save 7']);
});

const [all, onlyRefused] = [['a.pdf', 'refused b.pdf'], ['refused b.pdf']];
const left = 'Документ без номера. Документ, форму которого Вы закрыли,';

it.each([
  ['is deleted', {}, false, undefined, all, 'Без b.pdf'],
  ['stays if its form never deletes', { UseDeleteOnCancel: false }, false, '7', onlyRefused, 'Без b.pdf'],
  [
    'stays if its user has left',
    {},
    true,
    '7',
    onlyRefused,
    `${left} сохранён. Проверьте его файлы в истории. Без b.pdf`,
  ],
  [
    'is deleted all the same if it can’t get the file later',
    { needsAllFiles: true },
    true,
    undefined,
    all,
    `${left} без них не отправлен. Без b.pdf`,
  ],
])('a document without one of its files %s', async (_, rules, isLeft, id, files, told) => {
  Object.assign(manager, rules);
  if (isLeft) {
    form.leave();
  }
  form.chosen = ['a.pdf', 'b.pdf'].map((name) => new File(['1'], name));
  world.refusedFile = 'b.pdf';
  expect(await press('only_save')).toEqual([told]);
  expect(form.Id).toBe(id);
  const returned = form.returned as AttachedFile[];
  expect(returned.map(({ Error, name }) => (Error ? `refused ${name}` : name))).toEqual(files);
});
