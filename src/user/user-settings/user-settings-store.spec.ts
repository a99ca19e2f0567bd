import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { PAYMENT_REGION_KEY, UserSettingsStore } from './user-settings-store';

it('keeps settings side by side, and forgets only the region at a logout', async () => {
  const store = TestBed.inject(UserSettingsStore);
  store.updateUserSetting(PAYMENT_REGION_KEY, '77');
  store.updateUserSetting('rows', 7);
  store.updateUserSetting('columns', 0);
  const read = () => [PAYMENT_REGION_KEY, 'rows', 'columns'].map((name) => store.getUserSetting(name, 5));
  expect(read()).toEqual(['77', 7, 5]);

  TestBed.inject(GlobalEventService).unauthorizationEvent();
  await firstValueFrom(store.EventUpdateUserSetting);
  expect(read()).toEqual([5, 7, 5]);
  store.reset();
  expect(store.getCurrentSettings()).toEqual({});
});
