import type { CDPSession, Page } from '@playwright/test';

interface TraceEvent {
  name: string;
  /** What it cost of the processor, in millionths of a second. */
  tdur?: number;
}

/** What the longest piece of the browser's work meanwhile cost of the processor, in ms: no frame is drawn in it. */
export async function timeLongestTask(page: Page, act: () => Promise<void>): Promise<number> {
  const session = await page.context().newCDPSession(page);
  const events: TraceEvent[] = [];
  session.on('Tracing.dataCollected', ({ value }) => events.push(...(value as unknown as TraceEvent[])));
  await session.send('Tracing.start', {
    transferMode: 'ReportEvents',
    traceConfig: { includedCategories: ['toplevel'] },
  });
  await act();
  const end = new Promise<void>((resolve) => session.once('Tracing.tracingComplete', () => resolve()));
  await session.send('Tracing.end');
  await end;
  const tasks = events.filter(({ name }) => name.endsWith('RunTask')).map(({ tdur = 0 }) => tdur);
  return Math.round(Math.max(0, ...tasks) / 1000);
}

/** The milliseconds that the page spends meanwhile on scripts, styles and layout. */
export async function timeWork(page: Page, act: () => Promise<void>): Promise<number> {
  const session = await page.context().newCDPSession(page);
  // Counts only the time in which the page itself works, so that other programs don't make it slow.
  await session.send('Performance.enable', { timeDomain: 'threadTicks' });
  const before = await readWork(session);
  await act();
  return (await readWork(session)) - before;
}

async function readWork(session: CDPSession): Promise<number> {
  const { metrics } = await session.send('Performance.getMetrics');
  const counted = ['ScriptDuration', 'RecalcStyleDuration', 'LayoutDuration'];
  return metrics.reduce((sum, { name, value }) => sum + (counted.includes(name) ? value * 1000 : 0), 0);
}
