import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { SessionLock } from '@/core/session';
import { CompanyData } from './company-data';
import { DataLoadingScheduler } from './data-loading-scheduler';
import { DataService } from './data-service';

/** The questions in the order in which they were asked. */
let questions: Subject<string>[];
let balance: CompanyData<string, number>;
let changed: Subject<void>;
const account = signal(1);

beforeEach(() => {
  questions = [];
  changed = new Subject();
  account.set(1);
  TestBed.inject(SessionLock).unlock('login');
  enter('1');
  balance = create();
});

function create(isForm = false): CompanyData<string, number> {
  const load = () => questions[questions.push(new Subject()) - 1];
  const data = TestBed.runInInjectionContext(
    () => new CompanyData({ params: account, load, reloadOn: changed, isForm }),
  );
  TestBed.tick();
  return data;
}

function enter(company: string): void {
  TestBed.inject(DataService).changePersonalKey(company);
  TestBed.tick();
}

it('keeps the former value until the latest question is answered, whichever answer comes last', () => {
  questions[0].next('100');
  balance.load();
  balance.load();
  expect([balance.value(), balance.isLoading()]).toEqual(['100', true]);
  questions[2].next('');
  questions[1].next('50');
  expect([balance.value(), balance.isLoading()]).toEqual(['', false]);
});

it('keeps the former value when a load fails, until one succeeds', () => {
  questions[0].next('100');
  balance.load();
  questions[1].error('offline');
  expect([balance.value(), balance.error()]).toEqual(['100', 'offline']);
  balance.load();
  questions[2].next('70');
  expect([balance.value(), balance.error()]).toEqual(['70', undefined]);
});

it('has nothing of the former company once another is active, and asks for the new one', () => {
  questions[0].next('100');
  balance.load();
  TestBed.inject(DataService).changePersonalKey('2');
  expect(balance.value()).toBeUndefined();
  questions[1].next('90');
  expect(balance.value()).toBeUndefined();
  TestBed.tick();
  questions[2].next('5');
  expect(balance.value()).toBe('5');
});

it('has failed when the request ends without a value', () => {
  questions[0].complete();
  expect([balance.isLoading(), !!balance.error()]).toEqual([false, true]);
});

it('drops the value with its params, and keeps it while a change is read', () => {
  questions[0].next('100');
  account.set(2);
  expect(balance.value()).toBeUndefined();
  TestBed.tick();
  questions[1].next('5');
  changed.next();
  expect([balance.value(), questions.length]).toEqual(['5', 3]);
});

it('asks what came up under the lock when the user is back', () => {
  TestBed.inject(SessionLock).lock();
  enter('2');
  expect(questions).toHaveLength(1);
  TestBed.inject(SessionLock).unlock('pin');
  TestBed.tick();
  expect(questions).toHaveLength(2);
});

it('leaves a form alone when a page is pulled down', () => {
  const form = create(true);
  questions.forEach((question) => question.next('typed'));
  TestBed.inject(DataLoadingScheduler).start();
  expect([balance.isLoading(), form.isLoading()]).toEqual([true, false]);
});
