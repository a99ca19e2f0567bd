import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { LongPressDirective } from './long-press';
import { StopPropogateDirective } from './stop-propogate';

@Component({
  imports: [LongPressDirective, StopPropogateDirective],
  template: `
    <div (click)="heard.push('list')">
      <div long-press (onLongPress)="heard.push('press')" (click)="heard.push('row')">
        <button stopPropogate="click">Меню</button>
      </div>
    </div>
  `,
})
class Rows {
  readonly heard: string[] = [];
}

describe('a row that can be pressed', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  it.each([
    ['a tap', 900, 0, ['row', 'list']],
    ['a long press', 1200, 5, ['press']],
    ['a finger that scrolls', 1200, 30, ['row', 'list']],
  ])('%s', (_, held, moved, heard) => {
    const fixture = TestBed.createComponent(Rows);
    fixture.detectChanges();
    const row = fixture.nativeElement.querySelector('[long-press]') as HTMLElement;
    const send = (type: string, clientY: number) =>
      row.dispatchEvent(Object.assign(new Event(type), { clientX: 0, clientY }));

    send('pointerdown', 0);
    vi.advanceTimersByTime(500);
    send('pointermove', moved);
    vi.advanceTimersByTime(held - 500);
    send('pointerup', moved);
    row.click();
    expect(fixture.componentInstance.heard).toEqual(heard);
  });

  it('keeps to itself what its menu hears', () => {
    const fixture = TestBed.createComponent(Rows);
    fixture.detectChanges();
    fixture.nativeElement.querySelector('button').click();
    expect(fixture.componentInstance.heard).toEqual([]);
  });
});
