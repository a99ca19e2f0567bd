import type { CDPSession, Page } from '@playwright/test';

interface TraceEvent {
  name: string;
  /** The thread. */
  tid: number;
  /** When it began, and what it cost of the processor, in millionths of a second. */
  ts: number;
  tdur?: number;
}

/** What the browser did meanwhile. */
export async function record(browser: CDPSession, work: () => Promise<void>): Promise<TraceEvent[]> {
  const events: TraceEvent[] = [];
  const collect = ({ value }: { value: object[] }) => events.push(...(value as TraceEvent[]));
  browser.on('Tracing.dataCollected', collect);
  const traceConfig = { includedCategories: ['toplevel', 'blink.user_timing'] };
  await browser.send('Tracing.start', { transferMode: 'ReportEvents', traceConfig });
  await work();
  const end = new Promise<void>((resolve) => browser.once('Tracing.tracingComplete', () => resolve()));
  await browser.send('Tracing.end');
  await end;
  browser.off('Tracing.dataCollected', collect);
  return events;
}

/** What each task cost of the processor, in ms, the longest first. */
export function getTasks(events: readonly TraceEvent[]): number[] {
  return events
    .filter(({ name, tdur }) => name.endsWith('RunTask') && tdur)
    .map(({ tdur = 0 }) => tdur / 1000)
    .sort((a, b) => b - a);
}

/** Turns the wheel down a long list, as fast as a thumb would. */
export async function scroll(page: Page): Promise<void> {
  for (let step = 0; step < 40; step++) {
    await page.mouse.wheel(0, 300);
    await page.waitForTimeout(50);
  }
}

/** Slows the processor four times. The function tells the milliseconds spent so far on scripts, styles and layout. */
export async function watchWorkOnSlowPhone(page: Page): Promise<() => Promise<number>> {
  const browser = await page.context().newCDPSession(page);
  // Counts only the time in which the page itself worked, so that other programs don't make it slow.
  await browser.send('Performance.enable', { timeDomain: 'threadTicks' });
  await browser.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  return async () => {
    const { metrics } = await browser.send('Performance.getMetrics');
    const counted = ['ScriptDuration', 'RecalcStyleDuration', 'LayoutDuration'];
    return metrics.reduce((sum, { name, value }) => sum + (counted.includes(name) ? value * 1000 : 0), 0);
  };
}
