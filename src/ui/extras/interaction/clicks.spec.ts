/*
 * Clicks through a small page to check the click directives. Its handlers push into two arrays,
 * and the tests compare these with the expected order. Both buttons in and beside the div stop
 * propagation, so only a listener in the capture phase can hear them.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ClickinDirective, ClickoutDirective } from './document-clicks';
import { FocusableDirective } from './focusable';

@Component({
  imports: [ClickinDirective, ClickoutDirective, FocusableDirective],
  template: `
    <div (clickin)="heard.push('in')" (clickout)="heard.push('out')">
      <button id="inner" type="button" (click)="$event.stopPropagation()">Внутри</button>
    </div>
    <button id="outer" type="button" (click)="$event.stopPropagation()">Снаружи</button>
    <button id="choice" type="button" focusable (focused)="states.push($event)">Выбор</button>
  `,
})
class Page {
  readonly heard: string[] = [];
  readonly states: boolean[] = [];
}

const click = (...selectors: string[]) =>
  selectors.forEach((selector) => document.querySelector<HTMLElement>(selector)?.click());

it('hears clicks inside and outside, even stopped ones, until its element is gone', () => {
  const page = TestBed.createComponent(Page);
  page.detectChanges();
  click('#inner', '#outer');
  page.destroy();
  click('body');
  expect(page.componentInstance.heard).toEqual(['in', 'out']);
});

// The first click also bubbles to the document, where it is recognised as the focusing event and
// skipped. The second is a new event, so it ends the focus.
it('is focused by a click until the next one', () => {
  const page = TestBed.createComponent(Page);
  page.detectChanges();
  click('#choice', '#choice', 'body', '#choice', 'body');
  expect(page.componentInstance.states).toEqual([true, false, true, false]);
});
