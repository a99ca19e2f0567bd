import { execFileSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];
const elsewhere = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  join(process.env['PROGRAMFILES'] ?? '', 'Google/Chrome/Application/chrome.exe'),
];

/** The browser for the tests: CHROME_PATH, else the first Chromium or Chrome that is installed. */
function findBrowser(): string | undefined {
  const folders = (process.env['PATH'] ?? '').split(delimiter);
  const installed = names.flatMap((name) => folders.map((folder) => join(folder, name)));
  return [process.env['CHROME_PATH'] ?? '', ...installed, ...elsewhere].find(
    (path) => path && existsSync(path),
  );
}

/**
 * Chromium draws its address bar's popup for every window, even without a screen, which costs a test a second. This
 * switch replaces Playwright's own, so what Playwright needs turned off is named here again.
 */
const unwanted = [
  ['WebUIOmniboxPopup', 'WebUIOmniboxAimPopup', 'WebUIOmniboxFullPopup', 'PreloadTopChromeWebUI'],
  ['AvoidUnnecessaryBeforeUnloadCheckSync', 'DestroyProfileOnBrowserClose', 'HttpsUpgrades', 'PaintHolding'],
  ['HttpsFirstBalancedModeAutoEnable', 'LensOverlay', 'MediaRouter', 'ThirdPartyStoragePartitioning'],
  ['SuppressFullscreenFromUnfocusedView', 'AvoidCorsURLLoaderRestartOnRedirect', 'OptimizationHints'],
  ['NetworkTimeServiceQuerying', 'AimEnabled', 'PreconnectToSearch'],
].flat();

export const launchOptions = {
  executablePath: findBrowser(),
  args: [`--disable-features=${unwanted.join()}`],
};

/** Where the user is. Whoever opens a page with it sets `TZ` too, so that the page and its bank have the same date. */
export const region = { locale: 'ru-RU', timezoneId: 'Europe/Moscow' };

/** Run by itself, makes sure that there is a browser: on Debian as root it installs one. */
if (import.meta.main && !findBrowser()) {
  if (process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    console.log('Installing Chromium for the browser tests');
    execFileSync('apt-get', ['update', '-qq'], { stdio: 'inherit' });
    execFileSync('apt-get', ['install', '-y', '-qq', 'chromium'], { stdio: 'inherit' });
  } else {
    console.error('Browser tests need Chromium or Chrome: install one, or name it in CHROME_PATH.');
    process.exit(1);
  }
}
