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
    row.addEventListener('click', () => heard.push('tap'));
    return { row, heard };
  }

  it.each([
    ['a tap', 900, 0, ['tap']],
    ['a long press', 1120, 5, ['press', 'on', 'on']],
    ['a finger that scrolls', 1200, 30, ['tap']],
  ])('%s', (_, held, moved, heard) => {
    const { row, heard: all } = draw();
    const send = (type: string, clientY: number) =>
      row.dispatchEvent(Object.assign(new Event(type), { clientX: 0, clientY }));

    send('pointerdown', 0);
    vi.advanceTimersByTime(500);
    send('pointermove', moved);
    vi.advanceTimersByTime(held - 500);
    send('pointerup', moved);
    vi.advanceTimersByTime(200);
    row.click();
    expect(all).toEqual(heard);
  });

  it('keeps to itself what its menu hears', () => {
    const { row, heard } = draw();
    row.querySelector('button')?.click();
    expect(heard).toEqual([]);
  });
});
