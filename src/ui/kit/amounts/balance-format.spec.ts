import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { BalanceFormatDirective } from './balance-format';
import { CurrencySignDirective } from './currency-sign';

@Component({
  imports: [BalanceFormatDirective, CurrencySignDirective],
  template: `
    <b
      [balanceFormat]="sum()"
      [showPlusSign]="options().plus"
      [showMinusSign]="!options().noMinus"
      [showFractions]="!options().noFractions"
      [zeroSign]="options().zero"
      [cutValue]="options().cut"
    ></b>
    <i [currencySign]="currency()"></i>
  `,
})
class Host {
  readonly sum = signal<number | string | null>(null);
  readonly options = signal<{
    plus?: boolean;
    noMinus?: boolean;
    noFractions?: boolean;
    zero?: string;
    cut?: boolean;
  }>({});
  readonly currency = signal<string | null>(null);
}

describe('amounts', () => {
  const fixture = () => TestBed.createComponent(Host);
  const textOf = async (page: ReturnType<typeof fixture>, tag: string) => {
    await page.whenStable();
    return page.nativeElement.querySelector(tag).textContent.trim().replaceAll('\u00a0', '_');
  };

  it.each([
    [1234567.891, {}, '1 234 567,89'],
    [-1500, {}, '-_1 500,00'],
    [-0.5, {}, '-_0,50'],
    [-0.004, {}, '0,00'],
    [250, { plus: true }, '+_250,00'],
    [0.75, { plus: true }, '0,75'],
    ['1234.5', {}, '1 234,50'],
    [1234.99, { noFractions: true }, '1 234'],
    [-1500, { noMinus: true }, '1 500,00'],
    [-0.5, { zero: '≈' }, '≈_-_0,50'],
    [9999999.99, { cut: true }, '9 999 999,99'],
    [12345678.9, { cut: true, plus: true }, '12 млн.'],
    [1e9, { cut: true }, '1000 млн.'],
    [-2.5e9, { cut: true }, '-2 млрд.'],
    [2.5e12, { cut: true }, '2 трлн.'],
  ])('writes %s with %j as %s', async (sum, options, text) => {
    const page = fixture();
    page.componentInstance.sum.set(sum);
    page.componentInstance.options.set(options);
    expect(await textOf(page, 'b')).toBe(text);
  });

  it("forget the last row's sum and currency, and show data as text", async () => {
    const page = fixture();
    page.componentInstance.sum.set(5);
    page.componentInstance.currency.set('<img src=x>');
    expect(await textOf(page, 'i')).toBe('<img src=x>');

    page.componentInstance.sum.set(null);
    page.componentInstance.currency.set(null);
    expect(await textOf(page, 'b')).toBe('');
    expect(await textOf(page, 'i')).toBe('');
  });
});
