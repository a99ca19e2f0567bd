import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { LongPressDirective } from './long-press';
import { StopPropogateDirective } from './stop-propogate';

@Component({
  imports: [LongPressDirective, StopPropogateDirective],
  template: `<div long-press (onLongPress)="heard.push('press')" (onLongPressing)="heard.push('on')">
    <button stopPropogate="click">Меню</button>
  </div>`,
})
class Row {
  readonly heard: string[] = [];
}

describe('a row that can be pressed', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  function draw() {
    const fixture = TestBed.createComponent(Row);
    fixture.detectChanges();
    const row = fixture.nativeElement.querySelector('div') as HTMLElement;
    const { heard } = fixture.componentInstance;
    const list = fixture.nativeElement as HTMLElement;
    list.addEventListener('click', () => heard.push('tap'));
    return { list, row, heard };
  }

  it.each([
    ['a tap', 900, 0, ['tap', 'tap']],
    ['a long press', 1120, 5, ['press', 'on', 'on', 'tap']],
    ['a finger that scrolls', 1200, 30, ['tap', 'tap']],
  ])('%s, and a tap after it', (_, held, moved, heard) => {
    const { list, row, heard: all } = draw();
    const send = (type: string, clientY: number) =>
      row.dispatchEvent(Object.assign(new Event(type), { clientX: 0, clientY }));

    send('pointerdown', 0);
    vi.advanceTimersByTime(500);
    send('pointermove', moved);
    vi.advanceTimersByTime(held - 500);
    send('pointerup', moved);
    vi.advanceTimersByTime(200);
    // By now something else may lie under the finger.
    list.dispatchEvent(new MouseEvent('click', { detail: 1 }));
    send('pointerdown', 0);
    list.dispatchEvent(new MouseEvent('click', { detail: 1 }));
    expect(all).toEqual(heard);
  });

  it('keeps to itself what its menu hears', () => {
    const { row, heard } = draw();
    row.querySelector('button')?.click();
    expect(heard).toEqual([]);
  });
});
