/*
 * Renders the period control with its calendar standing in the page and checks which months show
 * at a given window width and where taps and keys take the choice and the focus. `draw` sets up
 * the window, model and component, then hands back helpers that act on the live page and wait for
 * it to settle.
 */
import { TestBed } from '@angular/core/testing';
import { DateRange } from './date-range';
import { DateRangeControlModel } from './date-range-control-model';
import { DateRangePickerControlComponent } from './date-range-picker-control';

async function draw(windowWidth: number) {
  // The width has to be set before the component exists, because the calendar measures the window
  // as it is built; 16 px text leaves width alone to decide.
  vi.stubGlobal('innerWidth', windowWidth);
  document.documentElement.style.fontSize = '16px';
  const period = new DateRange({ from: '2024-11-20', to: '2024-11-25' });
  const model = new DateRangeControlModel('Period', period, { alwaysShow: true });
  const fixture = TestBed.createComponent(DateRangePickerControlComponent);
  fixture.componentRef.setInput('model', model);
  await fixture.whenStable();
  const host = fixture.nativeElement as HTMLElement;
  const labelOf = (element: Element | null) => element?.getAttribute('aria-label');
  return {
    model,
    months: () => [...host.querySelectorAll('table')].map(labelOf),
    turnTo: (width: number) => {
      vi.stubGlobal('innerWidth', width);
      dispatchEvent(new Event('resize'));
      return fixture.whenStable();
    },
    tap: (day: string) => {
      const button = host.querySelector<HTMLElement>(`[aria-label="${day}"]`)!;
      // A scripted click moves no focus, and `press` sends its key to whatever has it.
      button.focus();
      button.click();
      return fixture.whenStable();
    },
    /** Gives the day that then has the focus. */
    press: async (key: string) => {
      document.activeElement!.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
      await fixture.whenStable();
      return labelOf(document.activeElement);
    },
  };
}

afterEach(() => {
  vi.unstubAllGlobals();
  document.documentElement.style.fontSize = '';
});

it('shows the following month, too, from a window of 768 px on', async () => {
  const { months, turnTo } = await draw(767);
  expect(months()).toEqual(['Ноябрь 2024']);
  await turnTo(768);
  expect(months()).toEqual(['Ноябрь 2024', 'Декабрь 2024']);
});

it('lets a period and the keys go over the border between its two months', async () => {
  const { model, months, press, tap } = await draw(768);
  // The starting period has both ends, so this tap begins a new one and the next completes it.
  await tap('30 ноября 2024');
  await tap('3 декабря 2024');
  expect(String(model.CurrentValue)).toBe('2024113020241203');
  expect(await press('ArrowUp')).toBe('26 ноября 2024');
  expect(await press('PageDown')).toBe('26 декабря 2024');
  expect(months()).toEqual(['Ноябрь 2024', 'Декабрь 2024']);
  // A week after 26 December lies past both months, so the view moves on by one.
  expect(await press('ArrowDown')).toBe('2 января 2025');
  expect(months()).toEqual(['Декабрь 2024', 'Январь 2025']);
});
