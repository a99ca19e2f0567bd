import { TestBed } from '@angular/core/testing';
import { ProductInfoSendComponent } from './product-info-send';

it.each([
  ['Buh.1@mail-1.bank.ru', false, [{ id: '42', email: 'Buh.1@mail-1.bank.ru' }], ''],
  ['buh@bank.ru', true, [], ''],
  ['', false, [], '"Email"'],
  ['Иван buh@bank.ru срочно', false, [], 'Проверьте правильность ввода Email'],
  ['buh@bank.ru,boss@bank.ru', false, [], 'Проверьте правильность ввода Email'],
])('"%s", while sending: %s, asks for %j', async (typed, loading, expected, message) => {
  const fixture = TestBed.createComponent(ProductInfoSendComponent);
  fixture.componentRef.setInput('productId', '42');
  fixture.componentRef.setInput('loading', loading);
  const requests: object[] = [];
  fixture.componentInstance.submitRequisites.subscribe((request) => requests.push(request));
  await fixture.whenStable();

  const element = fixture.nativeElement as HTMLElement;
  const field = element.querySelector('input')!;
  field.value = typed;
  field.dispatchEvent(new Event('input'));
  element.querySelector('form')!.dispatchEvent(new Event('submit'));
  await fixture.whenStable();

  expect(requests).toEqual(expected);
  expect(element.textContent).toContain(message);
});
