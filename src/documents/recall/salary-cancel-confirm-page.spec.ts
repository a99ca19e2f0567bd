import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { HistoryBaseService } from '../abstract/history-base-service';
import { DocumentStatusInfo } from '../models/document-status-info';
import { SalaryCancelConfirmPage } from './salary-cancel-confirm-page';

afterEach(() => void vi.useRealTimers());

it('lets a payroll be recalled for a reason, until the bank has paid it out', () => {
  vi.useFakeTimers();
  const state = (status: string, statusCaption: string) =>
    new DocumentStatusInfo({ status, statusCaption, signStatus: 2 });
  const getDocument = () => of({ Status: state('end', 'Исполнен') });
  TestBed.configureTestingModule({ providers: [{ provide: HistoryBaseService, useValue: { getDocument } }] });
  const fixture = TestBed.createComponent(SalaryCancelConfirmPage);
  const page = fixture.nativeElement as HTMLElement;
  const read = () => {
    fixture.detectChanges();
    return page.textContent;
  };
  fixture.componentInstance.initialize({
    Id: '4',
    DocNumber: '12',
    Status: state('for_send', 'В обработке'),
    getAmount: () => 900,
  });
  const isPale = () => page.querySelector('footer button')?.ariaDisabled === 'true';
  expect(read()).toMatch(/Зарплатная ведомость №12.*900.*В обработке/s);
  expect(isPale()).toBe(true);
  const reason = page.querySelector('textarea')!;
  reason.value = 'Ошибка в сумме';
  reason.dispatchEvent(new Event('input'));
  vi.advanceTimersByTime(900);
  read();
  expect(isPale()).toBe(false);

  vi.advanceTimersByTime(1000);
  expect(read()).toContain('Исполнен');
  expect(isPale()).toBe(true);
});
