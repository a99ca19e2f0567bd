import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { GoBackService } from '@/core/navigation';
import { ModalService } from './modal-service';
import { TapGuardDirective } from './tap-guard';

@Component({
  imports: [TapGuardDirective],
  template: `<footer [vnTapGuard]="payment()" isUnbidden>Подтвердить</footer>`,
  host: { class: 'ion-page' },
})
class Question {
  readonly payment = signal('№ 1');
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('lets a question be answered only after it was seen for a second, each time anew', async () => {
  const page = TestBed.createComponent(Question);
  const element = page.nativeElement as HTMLElement;
  document.body.append(element);
  const modalService = TestBed.inject(ModalService);
  const goBackService = TestBed.inject(GoBackService);
  const turn = (event: string) => element.dispatchEvent(new CustomEvent(event));
  const pass = (time: number) => vi.advanceTimersByTimeAsync(time);
  const isReady = () => {
    const isDisabled = element.querySelector('footer')?.ariaDisabled === 'true';
    return !isDisabled && !goBackService.disableGoingBackStatus;
  };
  const expectSecond = async () => {
    await pass(900);
    expect(isReady()).toBe(false);
    await pass(200);
    expect(isReady()).toBe(true);
  };

  await pass(500);
  turn('ionViewDidEnter');
  await expectSecond();

  page.componentInstance.payment.set('№ 2');
  await expectSecond();

  modalService.showError('Счёт закрыт.');
  await pass(5000);
  expect(element.querySelector('footer')?.ariaDisabled).toBe('true');
  expect(goBackService.disableGoingBackStatus).toBe(false);
  modalService.closePage();
  await expectSecond();

  turn('ionViewWillLeave');
  await pass(5000);
  turn('ionViewDidEnter');
  await expectSecond();
});
