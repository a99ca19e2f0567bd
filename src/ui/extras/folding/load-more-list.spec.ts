/*
 * Drives the list's button through its states and reads each result as one text: how many items
 * were last emitted, then the caption. A small harness creates the component, records its output
 * and returns functions that read, set inputs and press.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { LoadMoreListComponent } from './load-more-list';

const listOf = (length: number) => Array.from({ length }, (_, index) => index);

function open(inputs: Record<string, unknown>) {
  const view = TestBed.createComponent(LoadMoreListComponent<number>);
  let shown = 0;
  // Subscribed before the first change detection, or the first emitted group would be missed.
  view.componentInstance.onChange.subscribe((items) => (shown = items.length));
  const read = () => {
    view.detectChanges();
    return `${shown} ${view.nativeElement.textContent.trim()}`.trim();
  };
  const set = (values: Record<string, unknown>) => {
    for (const [name, value] of Object.entries(values)) {
      view.componentRef.setInput(name, value);
    }
    return read();
  };
  const press = () => {
    view.nativeElement.querySelector('button').click();
    return read();
  };
  set(inputs);
  return { read, set, press };
}

// Thirty items skip the state of three groups: with 20 shown, 20 + 10 reaches the total, so the
// next press shows all.
it.each([
  [10, ['10']],
  [15, ['10 Показать еще', '15 Скрыть', '10 Показать еще']],
  [30, ['10 Показать еще', '20 Показать еще', '30 Скрыть']],
  [45, ['10 Показать еще', '20 Показать еще', '30 Показать все', '45 Скрыть', '10 Показать еще']],
])('goes through %i items', (length, steps) => {
  const { read, press } = open({ items: listOf(length) });
  expect([read(), ...steps.slice(1).map(press)]).toEqual(steps);
});

it('keeps its two groups through later versions of the list, and begins a new list anew', () => {
  const inChange = new Subject<number[]>();
  const { read, set, press } = open({ items: listOf(45), inChange });
  press();
  // A version from `inChange` replaces the list but leaves the state, so two groups stay.
  inChange.next(listOf(50));
  inChange.next(listOf(60));
  expect(read()).toBe('20 Показать еще');
  // A new array is a new list by reference, which resets the state.
  expect(set({ items: listOf(45) })).toBe('10 Показать еще');
});

it('takes the defaults for what the options leave out, and a good list after a bad one', () => {
  const { read, set, press } = open({
    items: { length: 45 },
    options: { btnCaptions: { ShownAll: 'Свернуть' } },
  });
  // An object with a length is no array, so nothing is emitted and no button shows.
  expect(read()).toBe('0');
  expect(set({ items: listOf(15) })).toBe('10 Показать еще');
  expect(press()).toBe('15 Свернуть');
});
