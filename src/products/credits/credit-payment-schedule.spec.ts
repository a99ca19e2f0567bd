import { TestBed } from '@angular/core/testing';
import { CreditPaymentScheduleComponent } from './credit-payment-schedule';
import { CreditScheduleModel } from './credit-schedule-model';

it('leaves a payment open when the schedule is read anew', async () => {
  const page = TestBed.createComponent(CreditPaymentScheduleComponent);
  const payments = () => [...(page.nativeElement as HTMLElement).querySelectorAll('details')];
  const read = (...days: string[]) => {
    const planPays = days.map((payDate) => ({ payDate, amount: 100 }));
    page.componentRef.setInput('paymentSchedule', new CreditScheduleModel({ planPays }));
    return page.whenStable();
  };
  await read('2027-05-10', '2027-06-10');
  payments()[1].querySelector('summary')?.click();
  await read('2027-04-10', '2027-05-10', '2027-06-10');
  expect(payments().map(({ open }) => open)).toEqual([false, false, true]);
});
