import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { SessionLock } from '@/core/session';
import { CompanyData } from './company-data';
import { DataService } from './data-service';

/** The questions in the order in which they were asked. */
let questions: Subject<string>[];
let balance: CompanyData<string>;

beforeEach(() => {
  questions = [];
  TestBed.inject(SessionLock).unlock('login');
  enter('1');
  balance = TestBed.runInInjectionContext(
    () =>
      new CompanyData(() => {
        const question = new Subject<string>();
        questions.push(question);
        return question;
      }),
  );
  TestBed.tick();
});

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
