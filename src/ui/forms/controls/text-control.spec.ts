import { TestBed } from '@angular/core/testing';
import { FormGroup } from '@angular/forms';
import { TextControlModel } from '../models/text-control-model';
import type { TextOptions } from '../models/text-control-model';
import { TextControlComponent } from './text-control';
import { TextEditControlComponent } from './text-edit-control';

async function draw(options: TextOptions, fromPage = {}) {
  const model = new TextControlModel('Field', null, { label: 'Индекс', ...options });
  const fixture = TestBed.createComponent(TextControlComponent);
  fixture.componentRef.setInput('options', fromPage);
  fixture.componentRef.setInput('model', model);
  await fixture.whenStable();
  const element = fixture.nativeElement as HTMLElement;
  const input = element.querySelector('input')!;
  const type = async (keys: string) => {
    for (const key of keys) {
      input.value += key;
      input.dispatchEvent(new InputEvent('input', { inputType: 'insertText' }));
    }
    await fixture.whenStable();
  };
  return { element, fixture, input, model, type };
}

describe('options of a mask', () => {
  it.each<[TextOptions['vnMask'], string, string, string, string, boolean]>([
    [{ mask: '99.99', enabled: false }, '1а2', '1а2', '1а2', '1а2', true],
    [{ mask: 'h-h', rules: { h: /[a-f]/ } }, 'a1b', 'a-b', 'a-b', 'a-b', true],
    [{ mask: '99/99', clearOnBlur: true }, '1224', '12/24', '1224', '12/24', true],
    [{ mask: '49 999', printMask: '49', unMask: true }, '494', '49 494', '49 494', '494', true],
    [{ mask: 'RU-99', printMask: 'RU' }, 'x', 'RU-', 'RU-', '', true],
    [{ mask: '99.99', emitOnComplete: true }, '123', '12.3', '12.3', '', false],
    [{ mask: '99.99', emitOnComplete: true }, '1234', '12.34', '12.34', '12.34', true],
  ])('%j with %s typed', async (vnMask, keys, shown, atRest, value, valid) => {
    const { input, model, type } = await draw({ vnMask });
    await type(keys);
    expect(input.value).toBe(shown);
    input.dispatchEvent(new Event('blur'));
    expect([input.value, model.CurrentValue ?? '', model.Control.valid]).toEqual([atRest, value, valid]);
  });

  it('writes a stored value behind the printed beginning', async () => {
    const { input } = await draw({
      vnMask: { mask: '49 999', printMask: '49', unMask: true },
      defaultValue: '494',
    });
    expect(input.value).toBe('49 494');
  });

  it('covers a text with stars that never reach the form', async () => {
    const { element, model, type } = await draw({ blurTextMask: { enabled: true } });
    await type('1234567890');
    expect([element.querySelector('.field__stars')?.textContent, model.CurrentValue]).toEqual([
      '12******90',
      '1234567890',
    ]);
  });
});

describe('a text field', () => {
  it('takes only the characters that it may hold, and says at once what is wrong', async () => {
    const { element, input, model, type } = await draw({ regexpReplaceMask: /\D/, minLength: 6 });
    await type('12a3');
    expect(input.value).toBe('123');
    expect(model.CurrentValue).toBe('123');
    expect(element.textContent).toContain('Минимальная длина 6');
  });

  it.each<[TextOptions, string, string, string | undefined]>([
    [{}, ' Анна Мария ', 'Анна Мария', undefined],
    [{}, '  ', '', 'required'],
    [{ inputType: 'password' }, 'секрет ', 'секрет ', undefined],
  ])('%j lets "%s" be typed and gives the form "%s"', async (options, typed, value, fault) => {
    const { input, model, type } = await draw({ ...options, required: true });
    await type(typed);
    expect([input.value, model.CurrentValue]).toEqual([typed, value]);
    expect(Object.keys(model.Control.errors ?? {})[0]).toBe(fault);
  });

  it('takes a pasted number whole, however it was written, and no key more', async () => {
    const { input, model, type } = await draw({ regexpReplaceMask: /\D/, maxLength: 10 });
    expect(input.maxLength).toBe(-1);
    input.value = 'ИНН 77 07 08 38 93';
    input.dispatchEvent(new InputEvent('input', { inputType: 'insertFromPaste' }));
    await type('5');
    expect(model.CurrentValue).toBe('7707083893');
  });

  it('leaves a word alone while a keyboard composes it, though the form reads it already', async () => {
    const { input, model } = await draw({ vnMask: { mask: '+7 (999) 999-99-99', unMask: true } });
    for (const word of ['8', '8495', '84951234567']) {
      input.value = word;
      const composed = { inputType: 'insertCompositionText', data: word, isComposing: true };
      input.dispatchEvent(new InputEvent('input', composed));
    }
    expect([input.value, model.CurrentValue]).toEqual(['84951234567', '74951234567']);
    input.dispatchEvent(new CompositionEvent('compositionend', { data: input.value }));
    expect([input.value, model.CurrentValue]).toEqual(['+7 (495) 123-45-67', '74951234567']);
  });

  it('shows what the page says of it, and keeps the rules of its model', async () => {
    const { element, model } = await draw({ required: true }, { label: 'Почтовый индекс' });
    expect(element.querySelector('label')?.textContent?.trim()).toBe('Почтовый индекс');
    expect(model.Control.hasError('required')).toBe(true);
  });

  it('says nothing while it is read-only', async () => {
    const { element, fixture, model } = await draw({ required: true });
    model.Control.markAsTouched();
    await fixture.whenStable();
    expect(element.textContent).toContain('обязательно для заполнения');
    model.setReadonly(true);
    await fixture.whenStable();
    expect(element.textContent).not.toContain('обязательно для заполнения');
  });

  it('shows and hides a password without the tap reaching the page', async () => {
    const { element, fixture, input } = await draw({ inputType: 'password' });
    const heard = vi.fn();
    element.addEventListener('click', heard);
    expect(input.type).toBe('password');
    element.querySelector('button')!.click();
    await fixture.whenStable();
    expect(input.type).toBe('text');
    expect(heard).not.toHaveBeenCalled();
  });
});

it('a name changed in its place is saved only when it is valid, and comes back when the user thinks better of it', async () => {
  const model = new TextControlModel('Name', 'Аренда', { label: 'Название', required: true });
  const fixture = TestBed.createComponent(TextEditControlComponent);
  fixture.componentRef.setInput('model', model);
  fixture.componentRef.setInput('form', new FormGroup({ Name: model.Control }));
  const said: unknown[] = [];
  fixture.componentInstance.save.subscribe(() => said.push('save'));
  fixture.componentInstance.cancel.subscribe(() => said.push(model.getValue()));
  await fixture.whenStable();
  const [save, cancel] = (fixture.nativeElement as HTMLElement).querySelectorAll('button');

  model.setValue('');
  await fixture.whenStable();
  save.click();
  model.setValue('Склад');
  await fixture.whenStable();
  save.click();
  cancel.click();
  expect(said).toEqual(['save', 'Склад']);
  expect(model.getValue()).toBe('Аренда');
});
