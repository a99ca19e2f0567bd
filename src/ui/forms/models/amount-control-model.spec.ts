import { AmountControlModel } from './amount-control-model';

describe('an amount', () => {
  it.each([
    [1234.5, '1 234,50', 1234.5],
    [0, '0,00', 0],
    ['1000', '1 000,00', 1000],
    [4.35 * 100, '435,00', 435],
    [null, '', 0],
  ])('of %s shows "%s" and gives %s', (value, text, number) => {
    const model = new AmountControlModel('Amount', value);
    expect([model.Control.value ?? '', model.getValue()]).toEqual([text, number]);
    model.setValue(value);
    expect([model.Control.value, model.getValue()]).toEqual([text, number]);
  });

  it('below nothing is refused where amounts start at 0', () => {
    const model = new AmountControlModel('Amount', -5, { minValue: -1, label: 'Сумма' });
    expect(model.Control.errors).toEqual({
      minValue: { message: 'Значение поля "Сумма" должно быть больше или равно 0,00' },
    });
  });

  it.each([
    ['a balance', { Balance: 1000, Limit: 200 }, false, 1000],
    ['a balance less its limit', { Balance: '1500.35', Limit: '500.1' }, true, 1000.25],
    ['no debt', { Balance: -1 }, false, undefined],
    ['nothing from an empty one', { Balance: 0 }, false, 0],
    ['what nobody knows', { Currency: 'RUB' }, true, undefined],
    ['nothing without a product', null, false, undefined],
  ])('may take %s from a product', (_, product, maxValueWithLimit, maxAmount) => {
    const model = new AmountControlModel('Amount', null, { maxValueWithLimit });
    model.setProduct(product);
    expect(model.MaxAmount).toBe(maxAmount);
  });

  it('above the balance is refused, or only warned of', () => {
    const strict = new AmountControlModel('Amount', 1500);
    strict.setProduct({ Currency: 'RUB', Balance: 1000 });
    expect([strict.Control.valid, strict.IsAmountOverlimit, strict.Currency]).toEqual([false, true, 'RUB']);

    const loose = new AmountControlModel('Amount', 1500);
    loose.setProduct({ Balance: 1000 }, false);
    expect([loose.Control.valid, loose.IsAmountOverlimit]).toEqual([true, true]);

    const overdraft = new AmountControlModel('Amount', 1500, { isPayOverLimitEnabled: true, maxValue: 10 });
    overdraft.setProduct({ Balance: 1000 });
    expect([overdraft.Control.valid, overdraft.IsAmountOverlimit]).toEqual([true, true]);
    overdraft.setMaxValue();
    expect([overdraft.getValue(), overdraft.IsAmountOverlimit]).toEqual([1000, false]);
  });

  it('takes the whole of a limit that was computed', () => {
    const limit = 1500.35 - 500.1;
    const model = new AmountControlModel('Amount', 1000.25, { maxAmount: limit, maxValue: limit });
    expect([model.Control.valid, model.IsAmountOverlimit]).toEqual([true, false]);
  });

  it('opens a closed warning with each new excess', () => {
    const model = new AmountControlModel('Amount', 20, { maxAmount: 10, showIconOverlimit: true });
    model.toggleOverlimit();
    expect(model.ShowAmountOverlimit).toBe(false);
    model.setValue(30);
    expect(model.ShowAmountOverlimit).toBe(true);
  });
});
