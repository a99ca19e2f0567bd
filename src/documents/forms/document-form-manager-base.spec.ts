import { NEVER, Subject, map, of, throwError, timer } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { DocumentEndpoints } from '@/core/settings';
import {
  EnquiryForm,
  dialogs,
  form,
  history,
  lost,
  manager,
  press,
  read,
  setUpForm,
  world,
} from '@/testing/document-form';
import { SigningOutcome } from '../abstract/sign-document-service';
import { SavedDocument } from '../service/document-service';
import { FormAction } from './form-actions';

setUpForm();

it('offers only saving once the bank says that the user cannot sign, and does not wait for that', () => {
  DocumentEndpoints.setOptions({ basic: { checkCertificateList: true } });
  const answer = new Subject<boolean>();
  Object.assign(world, { canSign: () => answer });
  form.setButtonModel(['save_and_sign']);
  let opened: EnquiryForm | undefined;
  manager.initialize(form).subscribe((filled) => (opened = filled));
  expect(opened?.MainAction).toBe('save_and_sign');
  answer.next(false);
  expect(opened?.ButtonModels.map(({ Action }) => Action)).toEqual(['only_save']);
  DocumentEndpoints.setOptions({ basic: { checkCertificateList: false } });
});

it.each<[FormAction, SigningOutcome, string[], string[]]>([
  ['only_save', 'signed', ['save'], ['saved']],
  ['save_and_sign', 'signed', ['save', 'sign 7', 'send 7'], ['sent']],
  ['sign_without_send', 'signed', ['save', 'sign 7'], ['signed']],
  ['save_and_sign', 'cancelled', ['save', 'sign 7', 'delete 7'], []],
  ['save_and_sign', 'left', ['save', 'sign 7'], ['unsigned']],
  ['save_and_sign', 'unknown', ['save', 'sign 7'], []],
])('%s, %s: %j', async (action, outcome, done, heard) => {
  world.signing = of(outcome);
  expect(await press(action)).toEqual(heard);
  expect(world.done).toEqual(done);
  expect(form.ActionRunning).toBe(false);
});

it('sends nothing while a field is wrong, and shows it', async () => {
  form.text.setValue('');
  expect([await press('save_and_sign'), world.done]).toEqual([[], []]);
  expect(form.text.Control.touched).toBe(true);
});

it('saves once, however often and long the user taps', async () => {
  const answer = new Subject<SavedDocument>();
  world.saving = () => answer;
  const first = press('only_save');
  await vi.advanceTimersByTimeAsync(5000);
  expect(await press('only_save')).toEqual([]);
  answer.next({ id: 7 });
  answer.complete();
  await first;
  await vi.advanceTimersByTimeAsync(0);
  expect([world.done, form.Id]).toEqual([['save'], '7']);
});

it('opens no signing for a form that was left during its save, and keeps the draft', async () => {
  world.saving = () => {
    form.leave();
    return of({ id: 7 });
  };
  expect([await press('save_and_sign'), world.done]).toEqual([['unsigned'], ['save']]);
});

it.each<[FormAction, boolean, string[]]>([
  ['sign_and_send', false, ['sign 7', 'send 7']],
  ['sign_and_send', true, ['save 7', 'sign 7', 'send 7']],
  ['only_sign', true, ['save 7', 'sign 7']],
])('%s of a stored document saves it first if it was changed: %s', async (action, isChanged, done) => {
  form.Id = '7';
  if (isChanged) {
    form.text.Control.markAsDirty();
  }
  await press(action);
  expect(world.done.filter((step) => !step.startsWith('look'))).toEqual(done);
});

it("asks again about a colleague's change as long as the save that would undo it is refused", async () => {
  form.Id = '7';
  form.stored.seen = { description: 'Прошу выписку' };
  dialogs.confirm.mockResolvedValue(true);
  for (const saving of [throwError(() => ErrorModel.create('Нет')), of({ id: 7 })]) {
    world.saving = () => saving;
    await press('only_save');
  }
  expect(dialogs.confirm).toHaveBeenCalledTimes(2);
});

it('answers after the clock was set back', async () => {
  await press('only_save');
  vi.setSystemTime(Date.now() - 600_000);
  expect(await press('only_save')).toEqual(['saved']);
});

it('goes on when its page is left, and apart from other forms', async () => {
  const decision = new Subject<SigningOutcome>();
  world.signing = decision;
  const told = manager.applyAndTell(form, 'save_and_sign');
  await vi.advanceTimersByTimeAsync(1000);

  const other = new EnquiryForm();
  manager.initialize(other, { docId: '3', editMode: true }).subscribe();
  world.saving = () => of({ id: 8 });
  world.signing = NEVER;
  await press('save_and_sign', false, other);
  decision.next('signed');
  await vi.advanceTimersByTimeAsync(0);
  expect(world.done.slice(-1)).toEqual(['send 7']);
  expect(await told).toEqual({ action: 'save_and_sign', result: 'sent' });
});

it('tells of a failure itself when no page hears it', async () => {
  world.saving = () => throwError(() => ErrorModel.create('Нет денег'));
  manager.applyAction(form, 'only_save').subscribe().unsubscribe();
  await vi.advanceTimersByTimeAsync(1000);
  expect(dialogs.showError).toHaveBeenCalledWith(expect.objectContaining({ ErrorText: 'Нет денег' }));
  expect(await press('only_save')).toEqual(['Нет денег']);
});

it.each<[string, FormAction, string[]]>([
  ['decline', 'save_and_sign', ['Счет закрыт']],
  ['end', 'save_and_sign', []],
  ['decline', 'only_save', []],
])('tells later how the bank has ended what it took: %s after %s', async (status, action, told) => {
  const ended = { ...lost, status, declineInfo: 'Счет закрыт' };
  history.checkStatusChange.mockReturnValue(timer(10_000).pipe(map(() => read(ended))));
  await press(action);
  expect(dialogs.showError).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(dialogs.showError.mock.calls.map(([error]) => error)).toMatchObject(
    told.map((reason) => ({ ErrorText: `<b>7</b>. ${reason}` })),
  );
});

it('is a success even when the new buttons do not come', async () => {
  form.NeedRefreshButtons = true;
  form.setButtonModel(['save_and_sign']);
  history.getDocument.mockReturnValueOnce(NEVER);
  const heard = await press('save_and_sign');
  await vi.advanceTimersByTimeAsync(3000);
  expect(heard).toEqual(['sent']);
  expect(form.ButtonModels.map(({ Action }) => Action)).toEqual(['save_and_sign']);
  await press('only_save');
  expect(form.ButtonModels.map(({ Action }) => Action)).toEqual(['only_save']);
});
