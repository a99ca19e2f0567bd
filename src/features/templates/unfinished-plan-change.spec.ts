import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { provideTestPresence } from '@/testing';
import { ModalService } from '@/ui/dialogs';
import { DataService } from '@/user';
import { joinCabinet } from './cabinet';
import { UnfinishedPlanChange } from './unfinished-plan-change';

const close = new Subject<void>();
const showAttention = vi.fn(() => ({ instance: { close } }));
let isPresent: boolean;

/** Opens a company, and says whether the user hears of a change that was cut off. */
async function open(company: string): Promise<boolean> {
  showAttention.mockClear();
  TestBed.inject(DataService).changePersonalKey(company);
  TestBed.tick();
  await new Promise((resolve) => setTimeout(resolve));
  return showAttention.mock.calls.length > 0;
}

/** The app as it starts: only what the phone keeps is left of earlier runs. */
function start(company = '1001'): Promise<boolean> {
  TestBed.resetTestingModule();
  const messages = { showAttention, showInTurn: (show: () => void) => show() };
  TestBed.configureTestingModule({
    providers: [{ provide: ModalService, useValue: messages }, provideTestPresence(() => isPresent)],
  });
  TestBed.runInInjectionContext(joinCabinet);
  return open(company);
}

beforeEach(() => localStorage.clear());

it('tells of a change that was cut off: in its company, until somebody has read it', async () => {
  await start();
  TestBed.inject(UnfinishedPlanChange).begin();

  expect(await start('1002')).toBe(false);
  expect(await open('1001')).toBe(true);
  expect(await start()).toBe(true);
  close.next();
  expect(await start()).toBe(false);
});

it.each([
  ['on again, though its user was away', true, false, false],
  ['off, as its user has read', false, true, false],
  ['off, and its user was away', false, false, true],
])('after a change that left the payment %s', async (_, isOn, wasPresent, isTold) => {
  isPresent = wasPresent;
  await start();
  TestBed.inject(UnfinishedPlanChange).begin()(isOn);
  await new Promise((resolve) => setTimeout(resolve));
  expect(await start()).toBe(isTold);
});
