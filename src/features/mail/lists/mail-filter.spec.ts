import { TestBed } from '@angular/core/testing';
import { GlobalEventService } from '@/core/events';
import { MailMessage } from '../models/mail-message';
import { MailFilterService, passes } from './mail-filter';

it.each([
  ['user', () => TestBed.inject(GlobalEventService).triggerEvent({ type: 'Unauthorization' })],
  ['company', () => TestBed.inject(GlobalEventService).setCompany('2')],
])('is gone with its %s', (_, leave) => {
  const { applied } = TestBed.inject(MailFilterService);
  applied.set({ Search: 'Налоги', DateRange: null });
  expect(applied()?.Search).toBe('Налоги');
  leave();
  expect(applied()).toBeUndefined();
});

it.each([
  ['с 1 февраля', true],
  ['тарифы услуги', true],
  ['td', false],
])('finds "%s" in a letter only if the list shows it: %s', (Search, isFound) => {
  const letter = new MailMessage('mail2client');
  letter.IsReaded = true;
  letter.fromDto({ description: '<td>С&nbsp;1&nbsp;февраля</td><td>Тарифы<br>Услуги</td>' });
  expect(passes(letter, { Search, DateRange: null })).toBe(isFound);
});
