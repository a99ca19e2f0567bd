import { TestBed } from '@angular/core/testing';
import { TextControlModel } from '../models/text-control-model';
import type { TextOptions } from '../models/text-control-model';
import { TextControlComponent } from './text-control';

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

describe('a text field', () => {
  it('takes only the characters that it may hold, and says at once what is wrong', async () => {
    const { element, input, model, type } = await draw({ regexpReplaceMask: /\D/, minLength: 6 });
    await type('12a3');
    expect(input.value).toBe('123');
    expect(model.CurrentValue).toBe('123');
    expect(element.textContent).toContain('Минимальная длина 6');
  });

  it('takes a pasted number whole, however it was written, and no key more', async () => {
    const { input, model, type } = await draw({ regexpReplaceMask: /\D/, maxLength: 10 });
    expect(input.maxLength).toBe(-1);
    input.value = 'ИНН 77 07 08 38 93';
    input.dispatchEvent(new InputEvent('input', { inputType: 'insertFromPaste' }));
    await type('5');
    expect(model.CurrentValue).toBe('7707083893');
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
