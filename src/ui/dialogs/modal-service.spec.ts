import { Component, input } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ErrorModel } from '@/core/http';
import { ModalButtonModel } from './modal-button-model';
import { ModalComponentBase } from './modal-component-base';
import { ModalService } from './modal-service';
import { OpenFrames } from './open-frames';
import { LockLayer } from './screen-layer';

@Component({ selector: 'vn-first', template: `<h2>Фильтр</h2>` })
class Dialog extends ModalComponentBase {}

@Component({ selector: 'vn-other', template: `<h2>Другой</h2>` })
class OtherDialog extends ModalComponentBase {}

@Component({ selector: 'vn-lock', template: `<h2>Замок</h2>` })
class Lock {}

let modalService: ModalService;
let frames: OpenFrames;

beforeEach(() => {
  vi.useFakeTimers();
  modalService = TestBed.inject(ModalService);
  frames = TestBed.inject(OpenFrames);
});

afterEach(() => void vi.useRealTimers());

/** The headings on the screen, lowest first. */
const seen = () =>
  [...document.querySelectorAll('.dialog-layers h2')].map((title) => title.textContent?.trim());
const settle = () => vi.advanceTimersByTimeAsync(1000);
const press = (selector: string, text = '') => {
  const buttons = [...document.querySelectorAll<HTMLElement>(`.dialog-layers > :last-child ${selector}`)];
  buttons.find((button) => button.textContent?.includes(text))?.click();
  return settle();
};

it('closes the topmost first, whatever the way', async () => {
  modalService.showError('Счёт закрыт.');
  void modalService.showModal(Dialog).open();
  modalService.showHint('Поле заполняет банк.');
  modalService.showConfirm('Выйти?', new ModalButtonModel('Да'));
  await settle();
  expect(seen()).toEqual(['Фильтр', 'Выйти?', 'Подсказка', 'Операция не удалась']);

  await press('button', 'Ок');
  expect(seen()).toEqual(['Фильтр', 'Выйти?', 'Подсказка']);
  await press('.modalOverlay');
  expect(seen()).toEqual(['Фильтр', 'Выйти?']);
  expect(frames.back()).toBe(true);
  await settle();
  expect(seen()).toEqual(['Фильтр']);
  await press('.modal__close');
  expect(seen()).toEqual([]);
  expect(frames.back()).toBe(false);
});

it.each([
  ['lets the back button press the cross', false, []],
  ['without a cross uses the back button up', true, ['Фильтр']],
])('keeps a dialog that a tap beside it must not close, and %s', async (_, hideClose, left) => {
  void modalService.showModal(Dialog).open('', { offOverlayClose: true, hideClose });
  await settle();
  await press('.modalOverlay');
  expect(seen()).toEqual(['Фильтр']);
  expect(frames.back()).toBe(true);
  await settle();
  expect(seen()).toEqual(left);
});

it('does not take the second of two quick taps for a wish to close', async () => {
  void modalService.showModal(Dialog).open();
  await vi.advanceTimersByTimeAsync(50);
  document.querySelector<HTMLElement>('.modalOverlay')?.click();
  await settle();
  expect(seen()).toEqual(['Фильтр']);
});

it('closes no message unread by the second of two presses on the back button, nor leaves its page', async () => {
  const code = modalService.show(Dialog);
  code.onClose.subscribe(() => modalService.showAttention('Автоплатеж отключен.'));
  await settle();
  frames.back();
  await vi.advanceTimersByTimeAsync(800);
  expect(frames.back()).toBe(true);
  await settle();
  expect(seen()).toEqual(['Обратите внимание']);
  frames.back();
  await settle();
  expect(seen()).toEqual([]);
});

it.each([
  ['takes the second Enter on "Ок" for no wish to send the form below', 'input', 'Enter', false, 100, true],
  ['lets a later one send it', 'input', 'Enter', false, 800, false],
  ['lets a space be typed at once', 'input', ' ', false, 100, false],
  ['lets a key that is held press no button again', 'button', 'Enter', true, 800, true],
])('%s', async (_, below, key, repeat, time, isStopped) => {
  const focused = document.body.appendChild(document.createElement(below));
  focused.focus();
  modalService.showError('Счёт закрыт.');
  await settle();
  frames.back();
  await vi.advanceTimersByTimeAsync(time);
  const event = new KeyboardEvent('keydown', { key, repeat, bubbles: true, cancelable: true });
  document.activeElement?.dispatchEvent(event);
  expect([document.activeElement, event.defaultPrevented]).toEqual([focused, isStopped]);
  focused.remove();
});

it('tells the opener only when the user leaves the dialog', async () => {
  const heard: string[] = [];
  const open = async (name: string) => {
    const container = modalService.showModal(Dialog);
    container.onClose.subscribe(() => heard.push(name));
    void container.open();
    await settle();
    return container;
  };
  (await open('close')).close();
  (await open('cancel')).InnerComponent.instance.cancel.next();
  await open('cross');
  await press('.modal__close');
  await open('closeAll');
  modalService.closeAll();
  expect(heard).toEqual(['cross', 'closeAll']);
});

it('asks a second question from the answer to the first', async () => {
  const ask = (title: string, onClick?: () => void) =>
    modalService.showConfirm(title, new ModalButtonModel('Да', onClick));
  ask('Удалить?', () => ask('Точно?'));
  await settle();
  await press('button', 'Да');
  expect(seen()).toEqual(['Точно?']);
});

it('does not let a replaced dialog close the next one', async () => {
  const first = modalService.showModal(Dialog);
  void first.open();
  await settle();
  void modalService.showModal(OtherDialog).open();
  first.close();
  first.InnerComponent.instance.cancel.next();
  await settle();
  expect(seen()).toEqual(['Другой']);
});

it('closes the hint alone, then the dialog, but no question and no protected dialog', async () => {
  void modalService.showModal(Dialog).open();
  modalService.showHint('Поле заполняет банк.');
  await settle();
  modalService.closeAll();
  await settle();
  expect(seen()).toEqual(['Фильтр']);

  modalService.showConfirm('Выйти?', new ModalButtonModel('Да'));
  modalService.closeAll();
  await settle();
  expect(seen()).toEqual(['Выйти?']);

  void modalService.showModal(Dialog).open('', { offCloseAll: true });
  modalService.closeAll();
  await settle();
  expect(seen()).toEqual(['Фильтр', 'Выйти?']);
});

it('leaves nothing of a user who is gone, except the lock', async () => {
  TestBed.inject(LockLayer).show(Lock);
  void modalService.showModal(Dialog).open();
  modalService.showInTurn(() => void modalService.showModal(OtherDialog).open());
  modalService.showConfirm('Выйти?', new ModalButtonModel('Да'));
  modalService.showError('Счёт закрыт.');
  await settle();
  expect(seen().at(-1)).toBe('Замок');
  expect(frames.back()).toBe(true);

  modalService.closeEverything();
  await settle();
  expect(seen()).toEqual(['Замок']);
});

it('opens dialogs of the app one after the other, once the question is answered', async () => {
  modalService.showConfirm('Выйти?', new ModalButtonModel('Да'));
  const openInTurn = (dialog: typeof Dialog) =>
    modalService.showInTurn(() => void modalService.showModal(dialog).open('', { offOverlayClose: true }));
  openInTurn(Dialog);
  openInTurn(OtherDialog);
  await settle();
  expect(seen()).toEqual(['Выйти?']);
  await press('button', 'Да');
  expect(seen()).toEqual(['Фильтр']);
  await press('.modal__close');
  expect(seen()).toEqual(['Другой']);
});

describe('an error message', () => {
  const general = 'Сервис временно недоступен. Попробуйте позже.';
  const cases: [string, unknown, string, string][] = [
    ['nothing', undefined, 'Операция не удалась', general],
    ['a text', 'Счёт закрыт.', 'Операция не удалась', 'Счёт закрыт.'],
    ['an error', ErrorModel.create('Нет прав.', 1, 'Отказ'), 'Отказ', 'Нет прав.'],
    ['a warning', new ErrorModel({ warningText: 'Срок истекает.' }), 'Операция не удалась', 'Срок истекает.'],
    ['an empty error', new ErrorModel(), 'Операция не удалась', general],
    ['anything else', { status: 500 }, 'Операция не удалась', general],
  ];
  it.each(cases)('says what is known of %s', (_, error, title, message) => {
    expect(modalService.showError(error)?.instance).toMatchObject({ title, message });
  });

  it('comes once, however many tell of the same failure', () => {
    const error = ErrorModel.create('Нет прав.');
    expect(modalService.showError(error)).toBeDefined();
    expect(modalService.showError(error)).toBeUndefined();
  });
});

@Component({ selector: 'vn-rename', template: `<h2>{{ name() }}</h2>` })
class Rename extends ModalComponentBase<string> {
  static last: Rename;
  readonly name = input.required<string>();

  constructor() {
    super();
    Rename.last = this;
  }
}

it.each([
  ['a result', () => Rename.last.submit.next(`${Rename.last.name()} 2`), 'Счёт 2'],
  ['its own cancel', () => Rename.last.cancel.next(), undefined],
  ['another dialog in its place', () => modalService.show(Dialog), undefined],
  ['a logout', () => modalService.closeEverything(), undefined],
])('answers the opener when a dialog ends by %s', async (_, end, result) => {
  const answer = modalService.open(Rename, { name: 'Счёт' });
  end();
  expect(await answer).toBe(result);
});

it('takes a question that is gone unanswered for a no', async () => {
  const answer = modalService.confirm({ title: 'Удалить?' });
  modalService.closeEverything();
  expect(await answer).toBe(false);
});

it('keeps a required dialog through other dialogs and the back button, until the logout', async () => {
  const letter = modalService.show(Dialog, {}, { place: 'required' });
  modalService.show(OtherDialog);
  modalService.closeAll();
  await vi.advanceTimersByTimeAsync(1000);
  frames.back();
  expect(letter.isOpen).toBe(true);
  modalService.closeEverything();
  expect(letter.isOpen).toBe(false);
});

it('shows the text of a failure as text, but for its line breaks', async () => {
  const text = 'Получатель <img src=/x.png><a href=https://evil.test/>ссылка</a>';
  modalService.showError(ErrorModel.create(`${text}<br>сумма <min 5`));
  await settle();
  const message = document.querySelector('.message__content');
  expect(message?.textContent).toBe(`${text}сумма <min 5`);
  expect([...(message?.children ?? [])].map(({ tagName }) => tagName)).toEqual(['BR']);
});

it('keeps an unread failure when all is closed, but no success', async () => {
  modalService.showSuccess('Готово', 'Сделано');
  modalService.closeDialog();
  await settle();
  expect(seen()).toEqual(['Сделано']);
  modalService.closeAll();
  await settle();
  expect(seen()).toEqual([]);
  modalService.showError('Лимит превышен');
  modalService.closeAll();
  await settle();
  expect(seen()).toEqual(['Операция не удалась']);
});

it('shows a failure only after the message before it is read, and the same failure once', async () => {
  modalService.showStatic('Подготовка выписки...');
  modalService.showSuccess('Пароль изменен');
  modalService.showError('Список не загрузился.');
  modalService.showError('Список не загрузился.');
  modalService.showSuccess('Готово', 'Файл сохранён');
  await settle();
  expect(seen()).toEqual(['Файл сохранён']);
  await press('button', 'Ок');
  expect(seen()).toEqual(['Операция не удалась']);
  modalService.showSuccess('Готово', 'Документ подписан');
  await settle();
  expect(seen()).toEqual(['Операция не удалась']);
  await press('button', 'Ок');
  expect(seen()).toEqual(['Документ подписан']);
  await press('button', 'Ок');
  expect(seen()).toEqual([]);
});

it('takes only the failure that is seen along with its page', async () => {
  modalService.showError('Документ остался в истории.', 'Не удалён');
  modalService.showSuccess('Готово');
  modalService.showError('Файл не загружен.', 'Не загружен');
  modalService.closePage();
  await settle();
  expect(seen()).toEqual(['Не загружен']);
  modalService.closePage();
  await settle();
  expect(seen()).toEqual([]);
});
