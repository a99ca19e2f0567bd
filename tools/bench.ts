import { chromium } from '@playwright/test';
import type { CDPSession, Page } from '@playwright/test';
import { parseArgs } from 'node:util';
import { gzipSync } from 'node:zlib';
import { startBank } from '../bank/server.ts';
import type { RunningBank } from '../bank/server.ts';
import { crowds } from '../e2e/crowds.ts';
import { logIn, openInApp, typeLogin } from '../e2e/log-in.ts';
import { Walk, places } from '../e2e/pages.ts';
import type { Place } from '../e2e/pages.ts';
import { launchOptions, region } from './browser.ts';
import { timeLongestTask, timeWork } from './processor.ts';

/**
 * Measures the production build in `dist/app`, with the processor slowed four times. It wants a quiet machine and a
 * quarter of an hour; `--only start`, `work`, `pages` or `heap` takes one measurement. On a busy machine the times
 * say nothing: they double and more.
 */
process.env['TZ'] = region.timezoneId;
const { only } = parseArgs({ options: { only: { type: 'string' } } }).values;

const allPlaces = Object.values(places).flat();
const browser = await chromium.launch(launchOptions);

for (const [name, measure] of Object.entries({
  start: measureStart,
  work: measureWork,
  pages: measurePages,
  heap: measureHeap,
})) {
  if (!only || only === name) {
    await measure();
  }
}
await browser.close();

async function measureStart(): Promise<void> {
  await onPhone(async (page, bank) => {
    const scripts: Promise<number>[] = [];
    page.on('response', (response) => {
      if (response.url().endsWith('.js')) {
        scripts.push(response.body().then((body) => gzipSync(body).length));
      }
    });
    const weigh = async () => {
      const sizes = await Promise.all(scripts.splice(0));
      return `${Math.round(sizes.reduce((sum, size) => sum + size, 0) / 1000)} kB in ${sizes.length} files`;
    };
    const walk = new Walk(page, bank);
    await timeStart(page);
    report('compressed script until the login page can be used', await weigh(), '215 kB');
    await typeLogin(page, 'ivanova', 'Vesna2026!');
    await page.getByText('1 284 350').waitFor();
    await walk.rest();
    report('compressed script added by entering the cabinet', await weigh(), '130 kB');
  });

  const times: number[] = [];
  for (let run = 0; run < 9; run++) {
    times.push(await onPhone(timeStart));
  }
  report('time until the login page can be used', `${median(times)} ms`, '1300 ms');
}

/**
 * What holds the page up while the user scrolls, moves the map or types. Up to 100 ms pass for at once, and the browser
 * scrolls by itself meanwhile; a key gets less, since the next one follows soon.
 */
async function measureWork(): Promise<void> {
  for (const [name, { fill, open, move }] of Object.entries(crowds)) {
    await onPhone(async (page, bank) => {
      fill(bank);
      await logIn(page);
      await open(page, bank);
      const longest = await timeLongestTask(page, () => move(page));
      report(`longest piece of work among hundreds of ${name}`, `${longest} ms`, '100 ms');
    });
  }
  await onPhone(async (page, bank) => {
    crowds.operations.fill(bank);
    await page.goto('/');
    await typeLogin(page, 'ivanova', 'Vesna2026!');
    const waited = await page.evaluate(timeFirstOperation);
    report('from the answer to the first of a thousand operations', `${waited} ms`, '1300 ms');

    await openInApp(page, '/cabinet/operations/payment-order-rub');
    for (const label of ['Сумма перевода', 'Назначение платежа']) {
      const field = page.getByLabel(label);
      const keys = '123456789012';
      await field.focus();
      const work = await timeWork(page, () => field.pressSequentially(keys, { delay: 50 }));
      report(`work for a key in "${label}"`, `${Math.round(work / keys.length)} ms`, '33 ms');
    }
  });
}

/** Each page is opened for the first time, so its script is still to be loaded. */
async function measurePages(): Promise<void> {
  const times: [ms: number, url: string][] = [];
  const repeated: string[] = [];
  await onPhone(async (page, bank) => {
    const walk = new Walk(page, bank);
    await logIn(page);
    await walk.rest();
    for (const place of allPlaces.filter(({ tap, address }) => !tap && address !== 'main')) {
      const url = walk.urlOf(place);
      walk.requests = [];
      times.push([await page.evaluate(timeOpening, { url, title: place.title }), url]);
      await walk.rest();
      if (!place.asksAgain) {
        repeated.push(...(await walk.repeated()).map((request) => `${url}: ${request}`));
      }
      await walk.goHome();
    }
  });
  times.sort(([one], [other]) => other - one);
  const slow = times.filter(([ms]) => ms > 500);
  const typical = median(times.map(([ms]) => ms));
  const summary = `${typical} ms typically, ${times[0][0]} ms at most, ${slow.length} of ${times.length} pages slower`;
  report('from a tap to the first content', summary, '500 ms');
  slow.forEach(([ms, url]) => console.log(`    ${ms} ms  ${url}`));
  report('requests sent twice while a page opens', `${repeated.length}`, '0');
  repeated.forEach((line) => console.log(`    ${line}`));
}

/** The processor's speed doesn't change the heap, so this runs at full speed and without animations. */
async function measureHeap(): Promise<void> {
  const sizes: number[] = [];
  const objects: number[] = [];
  await onPhone(async (page, bank) => {
    const session = await page.context().newCDPSession(page);
    await page.emulateMedia({ reducedMotion: 'reduce' });
    const walk = new Walk(page, bank);
    await logIn(page);
    await walk.rest();
    for (let round = 0; round < 10; round++) {
      for (const place of allPlaces) {
        await walk.open(place);
        await walk.goHome();
      }
      await session.send('HeapProfiler.collectGarbage');
      sizes.push((await session.send('Runtime.getHeapUsage')).usedSize / 1e6);
      if (round === 0 || round === 9) {
        objects.push(await weighObjects(session));
      }
    }
  }, 1);
  const growth = (all: number[]) => `${Math.round((all.at(-1)! / all[0] - 1) * 100)} %`;
  report('heap after ten rounds through every page', `${growth(sizes)} over the first round`, '10 %');
  console.log(`    MB after each round: ${sizes.map((size) => size.toFixed(1)).join(' ')}`);
  console.log(`    without compiled code and the browser's own records: ${growth(objects)}`);
}

/** The bytes of the app's objects. The rest of a heap grows by itself, as the browser compiles what runs often. */
async function weighObjects(session: CDPSession): Promise<number> {
  let text = '';
  const collect = ({ chunk }: { chunk: string }) => (text += chunk);
  session.on('HeapProfiler.addHeapSnapshotChunk', collect);
  await session.send('HeapProfiler.takeHeapSnapshot');
  session.off('HeapProfiler.addHeapSnapshotChunk', collect);

  const { snapshot, nodes } = JSON.parse(text) as {
    snapshot: { meta: { node_fields: string[]; node_types: string[][] } };
    nodes: number[];
  };
  const {
    node_fields: fields,
    node_types: [types],
  } = snapshot.meta;
  let bytes = 0;
  for (let node = 0; node < nodes.length; node += fields.length) {
    if (!['code', 'native'].includes(types[nodes[node]])) {
      bytes += nodes[node + fields.indexOf('self_size')];
    }
  }
  return bytes;
}

/** A new phone with nothing in its cache, and a new bank that serves the app. */
async function onPhone<T>(work: (page: Page, bank: RunningBank) => Promise<T>, slowness = 4): Promise<T> {
  const bank = await startBank({ app: 'dist/app' });
  const context = await browser.newContext({
    baseURL: bank.url,
    viewport: { width: 390, height: 844 },
    ...region,
  });
  try {
    const page = await context.newPage();
    await (await context.newCDPSession(page)).send('Emulation.setCPUThrottlingRate', { rate: slowness });
    return await work(page, bank);
  } finally {
    await context.close();
    await bank.close();
  }
}

async function timeStart(page: Page): Promise<number> {
  await page.goto('/', { waitUntil: 'commit' });
  const usable = await page.waitForFunction(() => {
    const field = document.querySelector('input[type=password]');
    return field?.checkVisibility({ opacityProperty: true }) && performance.now();
  });
  return Math.round(Number(await usable.jsonValue()));
}

/** Runs in the browser: how long it takes until the page is drawn with its title and nothing on it is awaited. */
async function timeOpening({ url, title }: { url: string } & Pick<Place, 'title'>): Promise<number> {
  const hasContent = (heading: Element) =>
    heading.textContent.replace(/\s/g, '') === title.replace(/\s/g, '') &&
    !heading.closest('.ion-page-invisible, .ion-page-hidden') &&
    !heading.closest('.ion-page')?.querySelector('[aria-label="Загрузка"]');
  const start = performance.now();
  history.pushState(null, '', url);
  dispatchEvent(new PopStateEvent('popstate'));
  while (![...document.querySelectorAll('h1, h2')].some(hasContent) && performance.now() - start < 10_000) {
    await new Promise(requestAnimationFrame);
  }
  return Math.round(performance.now() - start);
}

/** Runs in the browser: the time between the bank's last answer about operations and the first that is drawn. */
async function timeFirstOperation(): Promise<number> {
  while (!document.querySelector('vn-history-item')) {
    await new Promise(requestAnimationFrame);
  }
  const shown = performance.now();
  const answers = performance
    .getEntriesByType('resource')
    .filter(({ name }) => /fordates|ul_get_stmt/.test(name))
    .map((answer) => (answer as PerformanceResourceTiming).responseEnd);
  return Math.round(shown - Math.max(...answers));
}

function median(values: number[]): number {
  return values.toSorted((one, other) => one - other)[Math.floor(values.length / 2)];
}

function report(what: string, figure: string, aim: string): void {
  console.log(`${what}: ${figure} (to reach: ${aim})`);
}
