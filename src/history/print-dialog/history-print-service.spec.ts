import { TestBed } from '@angular/core/testing';
import { Subject, of } from 'rxjs';
import { BuiltInConfig, applySettings } from '@/core/settings';
import { AccountModel, ProductService } from '@/products';
import { ModalService } from '@/ui/dialogs';
import { StatementSelectPrintFormModel } from '../statement-form';
import { StatementService } from '../statements/statement-service';
import { HistoryPrintService } from './history-print-service';

/** The requests for a statement, each with the way to answer it. */
let requests: Subject<string>[];
let told: string[];
let closed: Subject<void>;

function settle(): void {
  TestBed.tick();
  vi.advanceTimersByTime(1000);
  TestBed.tick();
}

function press(caption: string): void {
  [...document.querySelectorAll('button')].find((button) => button.textContent.trim() === caption)!.click();
  settle();
}

const shows = (text: string) => document.body.textContent.includes(text);

function open(isShowPrintLoadingModal = false): void {
  applySettings({ history: { basic: { isShowPrintLoadingModal } } });
  const products = [new AccountModel({ id: '1', number: '40701', currency: 'RUR' })];
  TestBed.inject(HistoryPrintService)
    .openHistoryPrintModal((accounts) => new StatementSelectPrintFormModel(accounts), { products, closed })
    .subscribe({ next: ({ url }) => told.push(url), complete: () => told.push('end') });
  settle();
}

beforeEach(() => {
  vi.useFakeTimers();
  applySettings(BuiltInConfig);
  [requests, told, closed] = [[], [], new Subject()];
  const statements = {
    getStatementSetup: () => of([]),
    printStatements: () => requests[requests.push(new Subject()) - 1],
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: StatementService, useValue: statements },
      { provide: ProductService, useValue: {} },
    ],
  });
});
afterEach(() => {
  TestBed.inject(ModalService).closeEverything();
  vi.useRealTimers();
});

it('asks once for a double tap, stays after a failure, and closes with the file', () => {
  open();
  press('Получить');
  press('Получить');
  requests[0].error('Позже');
  settle();
  expect([requests.length, shows('Позже'), told]).toEqual([1, true, []]);
  press('Получить');
  requests[1].next('file');
  settle();
  expect([told, shows('Получить выписку')]).toEqual([['file', 'end'], false]);
});

it.each([
  ['the user', () => press('Отмена')],
  ['its caller', () => closed.next()],
])('ends without a file when %s closes it, even if one comes later', (_, close) => {
  open();
  press('Получить');
  close();
  requests[0].next('file');
  settle();
  expect([told, shows('Получить выписку')]).toEqual([['end'], false]);
});

it.each([
  ['the caller is done', () => (requests[0].next('file'), closed.next()), ['file', 'end']],
  ['the request fails', () => requests[0].error('Позже'), ['end']],
])('goes on behind a message, where the settings want one, until %s', (_, end, expected) => {
  open(true);
  press('Получить');
  press('Отмена');
  expect([shows('Подготовка выписки...'), told]).toEqual([true, []]);
  end();
  settle();
  expect([shows('Подготовка выписки...'), told]).toEqual([false, expected]);
});
