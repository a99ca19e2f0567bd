/*
 * Checks the message about a wait, the choice of what to do with a file, and what becomes of that
 * work when its sheet is left or closed from outside. The tests drive the real dialogs under fake
 * timers and read the outcome from the document.
 */
import { TestBed } from '@angular/core/testing';
import { Subject, of, throwError } from 'rxjs';
import { AppDialogs } from './app-dialogs';
import { ModalService } from './modal-service';

afterEach(() => void vi.useRealTimers());

const press = async (caption: string) => {
  // Dialogs come and go by timers: this pause lets the last change settle, the one after the tap
  // lets its outcome appear.
  await vi.advanceTimersByTimeAsync(700);
  const buttons = [...document.querySelectorAll<HTMLElement>('.dialog-layers button')];
  // A caption that no button carries taps nothing, so the expectations afterwards have to notice
  // it.
  buttons.find((button) => button.textContent?.includes(caption))?.click();
  await vi.advanceTimersByTimeAsync(700);
};

const titles = () =>
  [...document.querySelectorAll('.dialog-layers h2')].map((title) => title.textContent?.trim());

it('says what the user waits for, unless it is over in a moment', async () => {
  vi.useFakeTimers();
  const dialogs = TestBed.inject(AppDialogs);
  // Hidden at once: the timer of 500 ms is cleared before it fires, and no title has come after
  // 1000 ms.
  dialogs.showWait('Файл загружается…')();
  await vi.advanceTimersByTimeAsync(1000);
  expect(titles()).toEqual([]);
  const hide = dialogs.showWait('Файл загружается…');
  await vi.advanceTimersByTimeAsync(1000);
  expect(titles()).toEqual(['Файл загружается…']);
  hide();
  await vi.advanceTimersByTimeAsync(1000);
  expect(titles()).toEqual([]);
});

it('asks again what to do with a file after a failure, and closes after a success', async () => {
  vi.useFakeTimers();
  const perform = vi
    .fn()
    .mockReturnValueOnce(throwError(() => 'Нет места на телефоне.'))
    .mockReturnValueOnce(of(undefined));
  await TestBed.inject(AppDialogs).chooseFileAction(['share', 'save'], perform);
  await press('Сохранить');
  // The failure stands over the sheet, which stays open for the second choice.
  expect(titles()).toEqual(['Выберите вариант', 'Операция не удалась']);
  await press('Ок');
  await press('Отправить');
  expect(perform.mock.calls).toEqual([['save'], ['share']]);
  expect(titles()).toEqual([]);
});

// The last value says whether the work is still subscribed to and a dialog still stands.
it.each([
  ['gives a file up with the sheet that the user closes', () => TestBed.inject(AppDialogs).goBack(), false],
  ['gives it up with a logout', () => TestBed.inject(ModalService).closeEverything(), false],
  ['goes on with a file under a lock', () => TestBed.inject(ModalService).closeDialog(), true],
])('%s', async (_, leave, isWanted) => {
  vi.useFakeTimers();
  // It never emits or completes, so the action is still under way when `leave` runs.
  const file = new Subject();
  await TestBed.inject(AppDialogs).chooseFileAction(['share'], () => file);
  await press('Отправить');
  leave();
  await vi.advanceTimersByTimeAsync(700);
  expect([file.observed, titles().length > 0]).toEqual([isWanted, isWanted]);
});
