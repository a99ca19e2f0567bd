import { TestBed } from '@angular/core/testing';
import { firstValueFrom, ignoreElements, of, throwError, timer } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { ErrorModel } from '@/core/http';
import {
  colleague,
  dialogs,
  form,
  history,
  lose,
  lost,
  manager,
  open,
  press,
  read,
  setUpForm,
  stored,
  world,
} from '@/testing/document-form';
import { DataService } from '@/user';

setUpForm();

it.each([
  ['is still there', () => undefined, 'второй не появится без Вашего согласия'],
  ['was left', () => form.leave(), 'поищите его в истории'],
  [
    'went with the session',
    () => TestBed.inject(GlobalEventService).unauthorizationEvent(),
    'поищите его в истории',
  ],
  ['is of another company', () => TestBed.inject(DataService).changePersonalKey('2'), 'прежней компании'],
])('advises by whether the form of an unanswered save %s', async (_, meanwhile, advice) => {
  await open();
  world.saving = () => {
    meanwhile();
    return timer(50).pipe(ignoreElements());
  };
  expect(await press('only_save')).toEqual([expect.stringContaining(advice)]);
});

it('never deletes the document that the user found: it could be a colleague’s', async () => {
  await lose();
  world.listing = () => of([colleague, lost]);
  world.choice = '7';
  world.signing = of('cancelled');
  await press('save_and_sign');
  expect(world.done).toEqual(['look', 'show 7', 'save 7', 'sign 9']);
  expect(dialogs.showAttention).toHaveBeenCalledExactlyOnceWith('Документ остался в истории без подписи.');
});

it('does not say that a document stayed which a colleague has deleted', async () => {
  world.signing = of('cancelled');
  world.deleteDocumentById = () => throwError(() => ErrorModel.create('Документ не найден'));
  history.getDocument.mockReturnValueOnce(throwError(() => ErrorModel.create('Документ не найден')));
  await press('save_and_sign');
  expect(dialogs.showAttention).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('не остался ли'));
});

it.each<[name: string, error: ErrorModel, text: string, next: string[]]>([
  ['gets no answer', new ErrorModel(), 'Банк не ответил, удалён ли', ['look', 'show 7', 'save 7']],
  [
    'is refused',
    ErrorModel.create('Нет'),
    'Документ остался в истории без подписи.',
    ['look at 7', 'save 7'],
  ],
])('tells when the deletion of what is not signed %s, and makes no second', async (_, error, text, next) => {
  await open();
  world.signing = of('cancelled');
  world.deleteDocumentById = () => throwError(() => error);
  await press('save_and_sign');
  expect(dialogs.showAttention).toHaveBeenCalledExactlyOnceWith(expect.stringContaining(text));
  world.done.length = 0;
  world.listing = () => of([colleague, lost]);
  world.choice = '7';
  await press('only_save');
  expect(world.done).toEqual(next);
});

it('takes the id of the document that the bank keeps, whatever it answers first', async () => {
  world.saving = () => of({ id: 7, ownerId: 9 });
  await press('only_save');
  expect(form.Id).toBe('9');
});

it('deletes what the user does not sign only if this action has saved it', async () => {
  await press('only_save');
  world.signing = of('cancelled');
  expect(await press('save_and_sign', true)).toEqual(['cancelled']);
  expect(world.done).toEqual(['save', 'look at 7', 'save 7', 'sign 7']);
  expect(form.Id).toBe('7');
});

it('deletes what the user gives up only after a signing that failed', async () => {
  world.signing = of('unknown');
  await press('save_and_sign');
  world.signing = of('cancelled');
  await press('save_and_sign');
  expect(world.done.slice(-3)).toEqual(['save 7', 'sign 7', 'delete 7']);
  expect(form.Form.dirty).toBe(true);
});

it.each([
  [true, ['saved'], ['look at 7', 'save 7', 'look at 7', 'save']],
  [false, ['Нет такого'], ['look at 7', 'save 7', 'look at 7']],
])(
  'makes a new document in place of a deleted one if the user wants it: %s',
  async (isWanted, heard, done) => {
    await press('only_save');
    world.done.length = 0;
    world.saving = () => {
      world.isDeleted = true;
      return form.Id ? throwError(() => ErrorModel.create('Нет такого', 3014)) : of({ id: 8 });
    };
    dialogs.confirm.mockResolvedValueOnce(isWanted);
    expect(await press('only_save')).toEqual(heard);
    expect(world.done.filter((step) => step !== 'look')).toEqual(done);
  },
);

it('takes no file along from a deleted document, and says so', async () => {
  history.getDocument.mockReturnValueOnce(of(Object.assign(read(lost), { Actions: [] })));
  await firstValueFrom(manager.initialize(form, { docId: '7', editMode: true }));
  form.setAttachments([stored('a.pdf'), stored('b.pdf')]);
  form.deleteAttach(form.Attachments[0]);
  world.isDeleted = true;
  world.deleteAttachFile = () => throwError(() => ErrorModel.create('Нет такого'));
  expect(await press('only_save')).toEqual(['saved']);
  expect(form.Attachments).toEqual([]);
  expect(dialogs.confirm).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({ message: expect.stringContaining('прежних вложений') as string }),
  );
});

it('says in the second request that the warnings were read', async () => {
  world.handleWarnings = (operation, request) => {
    operation(request);
    request.IgnoreWarnings = true;
    return operation(request);
  };
  await press('only_save');
  expect(world.done).toEqual(['save', 'save anyway']);
});
