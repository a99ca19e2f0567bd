import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { ModalComponentBase, ModalService, OpenFrames } from '@/ui/dialogs';
import { MessageOptionsService } from './message-options-service';
import { ModalStateService } from './modal-state-service';
import { PopupMenuDirective } from './popup-menu';

let modalService: ModalService;
let messages: MessageOptionsService;
let state: ModalStateService;

beforeEach(() => {
  vi.useFakeTimers();
  modalService = TestBed.inject(ModalService);
  messages = TestBed.inject(MessageOptionsService);
  state = TestBed.inject(ModalStateService);
});

afterEach(() => void vi.useRealTimers());

async function isOpenAfter(time: number): Promise<boolean> {
  await vi.advanceTimersByTimeAsync(time);
  return state.IsOpenModal;
}

it.each([
  ['showError', true, [true, true, false]],
  ['showSuccess', true, [true, false, false]],
  ['showStatic', true, [true, true, true]],
  ['showSuccess', false, [true, true, true]],
] as const)(
  '%s with autoClose %s is open after 2.9, 4.9 and 5.1 s: %j',
  async (show, autoClose, expected) => {
    messages.autoClose = autoClose;
    modalService[show]('Текст');
    expect([await isOpenAfter(2900), await isOpenAfter(2000), await isOpenAfter(200)]).toEqual(expected);
  },
);

it('gives a message that replaces another its own time', async () => {
  messages.autoClose = true;
  modalService.showSuccess('Первое');
  await isOpenAfter(2000);
  modalService.showSuccess('Второе');
  expect([await isOpenAfter(2900), await isOpenAfter(200)]).toEqual([true, false]);
});

it.each([
  ['leads on once it is closed', false, [['/cabinet/mail']]],
  ['leads nowhere after a logout', true, []],
])('an error with a route %s', async (_, logsOut, visits) => {
  const navigate = vi.spyOn(TestBed.inject(Router), 'navigateByUrl').mockResolvedValue(true);
  messages.showError('Текст', { customButton: { route: '/cabinet/mail' } })?.instance.closeLayer();
  await vi.advanceTimersByTimeAsync(99);
  expect(navigate).not.toHaveBeenCalled();
  if (logsOut) {
    modalService.closeEverything();
  }
  await vi.advanceTimersByTimeAsync(1);
  expect(navigate.mock.calls).toEqual(visits);
});

@Component({ selector: 'vn-code', template: `<h2>Код</h2>` })
class Dialog extends ModalComponentBase {}

it('keeps a disabled dialog open until it is enabled, however often it was disabled', async () => {
  modalService.show(Dialog);
  await isOpenAfter(400);
  state.disableModal();
  state.disableModal();
  TestBed.inject(OpenFrames).back();
  expect(await isOpenAfter(400)).toBe(true);
  expect(state.InnerComponentInstanse).toBeInstanceOf(Dialog);
  state.enableModal();
  TestBed.inject(OpenFrames).back();
  expect(await isOpenAfter(400)).toBe(false);
});

@Component({
  imports: [PopupMenuDirective],
  template: `
    <button type="button" popup-menu [popupMenuContent]="menu">Формат</button>
    <ng-template #menu><button id="row" type="button">PDF</button></ng-template>
  `,
})
class MenuPage {}

it('closes a popup menu by the back button, by a row, and with its page', async () => {
  const page = TestBed.createComponent(MenuPage);
  await isOpenAfter(20);
  const ways = [
    () => TestBed.inject(OpenFrames).back(),
    () => document.querySelector<HTMLElement>('.dialog-layers > :last-child #row')?.click(),
    () => page.destroy(),
  ];
  for (const leave of ways) {
    page.nativeElement.querySelector('button').click();
    expect(await isOpenAfter(400)).toBe(true);
    leave();
    expect(await isOpenAfter(400)).toBe(false);
  }
});
