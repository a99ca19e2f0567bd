import { TestBed } from '@angular/core/testing';
import { GlobalEventService } from '@/core/events';
import { MailFilterService } from './mail-filter';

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
