import { TestBed } from '@angular/core/testing';
import { AppDialogs } from './app-dialogs';

afterEach(() => void vi.useRealTimers());

const titles = () =>
  [...document.querySelectorAll('.dialog-layers h2')].map((title) => title.textContent?.trim());

it('says what the user waits for, unless it is over in a moment', async () => {
  vi.useFakeTimers();
  const dialogs = TestBed.inject(AppDialogs);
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
  const perform = vi.fn().mockRejectedValueOnce('Нет места на телефоне.').mockResolvedValueOnce(undefined);
  await TestBed.inject(AppDialogs).chooseFileAction(['share', 'save'], perform);
  const press = async (caption: string) => {
    await vi.advanceTimersByTimeAsync(700);
    const buttons = [...document.querySelectorAll<HTMLElement>('.dialog-layers button')];
    buttons.find((button) => button.textContent?.includes(caption))?.click();
    await vi.advanceTimersByTimeAsync(700);
  };

  await press('Сохранить');
  expect(titles()).toEqual(['Выберите вариант', 'Операция не удалась']);
  await press('Ок');
  await press('Отправить');
  expect(perform.mock.calls).toEqual([['save'], ['share']]);
  expect(titles()).toEqual([]);
});
