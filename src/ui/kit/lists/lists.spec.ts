import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActionButtonModel } from '../buttons/action-button-model';
import { AccordionItemComponent } from './accordion-item';
import { DetailsActionComponent } from './details-action';

it('An accordion item says after each tap whether it is open', async () => {
  const page = TestBed.createComponent(AccordionItemComponent);
  const states: boolean[] = [];
  page.componentInstance.onClose.subscribe((open) => states.push(open));
  page.componentRef.setInput('Title', 'Ограничения');
  page.componentRef.setInput('counter', 0);
  await page.whenStable();

  const header: HTMLButtonElement = page.nativeElement.querySelector('button');
  expect(header.textContent).toContain('0');
  header.click();
  header.click();
  expect(states).toEqual([true, false]);
});

@Component({
  imports: [AccordionItemComponent],
  template: `<accordion-item Title="Дополнительно" Show><input class="ng-invalid" /></accordion-item>`,
})
class Form {}

it('A wrong field cannot be folded away', async () => {
  const page = TestBed.createComponent(Form);
  const element = document.body.appendChild<HTMLElement>(page.nativeElement);
  await page.whenStable();
  element.querySelector('button')?.click();
  await page.whenStable();
  expect(document.activeElement).toBe(element.querySelector('input'));
});

it('A tapped action that goes before it is reported starts no other', () => {
  vi.useFakeTimers();
  const page = TestBed.createComponent(DetailsActionComponent);
  const actions: string[] = [];
  page.componentInstance.toAction.subscribe((action) => actions.push(action));
  const [recall, template] = ['request_cancel', 'create_template'].map(
    (code) => new ActionButtonModel(code, code),
  );
  page.componentRef.setInput('model', [recall, template]);
  page.detectChanges();
  page.nativeElement.querySelector('button').click();
  page.componentRef.setInput('model', [template]);
  page.detectChanges();
  vi.advanceTimersByTime(300);
  expect(actions).toEqual([]);
  vi.useRealTimers();
});

it('A tapped action is lit up first and then reported', () => {
  vi.useFakeTimers();
  const page = TestBed.createComponent(DetailsActionComponent);
  const actions: string[] = [];
  page.componentInstance.toAction.subscribe((action) => actions.push(action));
  page.componentRef.setInput('model', [new ActionButtonModel('requisites', 'Реквизиты')]);
  page.detectChanges();

  const row: HTMLButtonElement = page.nativeElement.querySelector('button');
  row.click();
  expect(row.classList).toContain('anim_bg');
  expect(actions).toEqual([]);
  vi.advanceTimersByTime(300);
  expect(row.classList).not.toContain('anim_bg');
  expect(actions).toEqual(['requisites']);
  vi.useRealTimers();
});
