import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { BuiltInConfig, applySettings } from '@/core/settings';
import { BlockInfoService } from './block-info-service';

@Component({ template: '' })
class AnyPage {}

const notices = () =>
  [...document.querySelectorAll('block-info .modal__content')].map((notice) => notice.textContent?.trim());
const settle = () => vi.advanceTimersByTimeAsync(700);

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('reminds of the blocks one by one, again where money moves, and of none for a free company', async () => {
  applySettings(BuiltInConfig);
  TestBed.configureTestingModule({ providers: [provideRouter([{ path: '**', component: AnyPage }])] });
  const service = TestBed.inject(BlockInfoService);
  const close = async () => {
    document.querySelector<HTMLElement>('block-info button')?.click();
    await settle();
  };

  service.createBlockInfoModal([
    { blockTypeCaption: 'Арест' },
    { blockTypeCaption: 'Долг' },
    { blockTypeCaption: 'Ещё' },
  ]);
  await settle();
  expect(notices()).toEqual(['Арест']);
  await close();
  expect(notices()).toEqual(['Долг']);
  await close();
  expect(notices()).toEqual([]);

  await TestBed.inject(Router).navigateByUrl('/cabinet/main');
  await settle();
  expect(notices()).toEqual([]);
  await TestBed.inject(Router).navigateByUrl('/cabinet/salary-project');
  await settle();
  expect(notices()).toEqual(['Арест']);
  await close();
  await close();

  service.createBlockInfoModal([]);
  await TestBed.inject(Router).navigateByUrl('/cabinet/operations');
  await settle();
  expect(notices()).toEqual([]);
});
