import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { RemoveDirective } from './remove';

@Component({
  imports: [RemoveDirective],
  template: `@for (name of names(); track name) {
    <button type="button" (vnRemove)="remove(name)">{{ name }}</button>
  }`,
})
class Payroll {
  readonly names = signal(['Белова', 'Зайцев', 'Орлов']);

  protected remove(removed: string): void {
    this.names.update((names) => names.filter((name) => name !== removed));
  }
}

afterEach(() => void vi.useRealTimers());

it('leaves the row alone that has moved up under a slow double tap', async () => {
  vi.useFakeTimers();
  const { nativeElement, componentInstance: payroll } = TestBed.createComponent(Payroll);
  const tapAfter = async (time: number) => {
    await vi.advanceTimersByTimeAsync(time);
    (nativeElement as HTMLElement).querySelector('button')?.click();
  };
  await tapAfter(100);
  await tapAfter(550);
  expect(payroll.names()).toEqual(['Зайцев', 'Орлов']);
  await tapAfter(250);
  expect(payroll.names()).toEqual(['Орлов']);
});
