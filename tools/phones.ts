import { execFileSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { copyFileSync, existsSync, globSync, readFileSync, writeFileSync } from 'node:fs';
import { basename } from 'node:path';
import { parseArgs } from 'node:util';
import plist from 'plist';
import type { PlistObject } from 'plist';
import sharp from 'sharp';

/**
 * Makes the projects for Android and iOS around the app in `dist/app`, or brings them up to date: what a release has
 * added to them stays. `--store` makes an app that leaves its updates to the store.
 */
const { store } = parseArgs({ options: { store: { type: 'boolean' } } }).values;

const { version } = JSON.parse(readFileSync('package.json', 'utf8')) as { version: string };
const [major, minor, patch] = version.split('.').map(Number);
const build = major * 10_000 + minor * 100 + patch;
const environment = 'src/app/environment/production.json';
const colors = { logo: '#00B7D1', splash: '#333E48' };

for (const system of ['android', 'ios']) {
  if (!existsSync(system)) {
    runCapacitor('add', system);
  }
}
setUpAndroid();
setUpIos();
await drawPictures();
runCapacitor('sync');
// iOS would show the page for old Android phones after any address that didn't load.
edit('ios/App/App/capacitor.config.json', [/\s*"errorPath": .*/, '']);
console.log(`Vornet ${version} (${build}) for Android is in android/, for iOS in ios/App/`);
warnOfMissingBank();

/** In a browser the app asks the server that it came from. A phone has none. */
function warnOfMissingBank(): void {
  const settings = JSON.parse(readFileSync(environment, 'utf8')) as Record<string, unknown>;
  const missing = ['apiEndpoint', 'demoApiEndpoint', 'settingsEndpoint'].filter(
    (name) => !/^https?:/.test(`${settings[name]}`),
  );
  if (missing.length) {
    console.warn(
      `It can't reach the bank yet: ${environment} needs full addresses for ${missing.join(', ')}`,
    );
  }
}

/** Most of what Android must know of the app is in the manifest of `phones/android`, which Gradle adds. */
function setUpAndroid(): void {
  const main = 'android/app/src/main';
  dropRight(`${main}/AndroidManifest.xml`, 'RECORD_AUDIO');
  dropRight(`${main}/AndroidManifest.xml`, 'MODIFY_AUDIO_SETTINGS');
  const install = '\n    <uses-permission android:name="android.permission.REQUEST_INSTALL_PACKAGES" />';
  edit(
    `${main}/AndroidManifest.xml`,
    [/android:allowBackup="\w+"/, 'android:allowBackup="false"'],
    [/\s*<uses-permission\s[^>]*REQUEST_INSTALL_PACKAGES[^>]*>|$/g, ''],
    [/(?=\s*<\/manifest>)/, store ? '' : install],
  );
  edit('android/app/build.gradle', [/versionCode \d+/, `versionCode ${build}`]);
  edit('android/app/build.gradle', [/versionName ".*"/, `versionName "${version}"`]);
  edit(`${main}/res/values/ic_launcher_background.xml`, [/#\w{6}/, colors.logo]);
  edit(`${main}/res/values/styles.xml`, [
    /(?<=<style name="AppTheme.NoActionBarLaunch".*>)(\s*<item name="windowSplashScreenBackground">.*)?/,
    `\n        <item name="windowSplashScreenBackground">${colors.splash}</item>`,
  ]);
}

/** A library of the in-app browser asks for it, and the app has no use for it. What a release says of it stays. */
function dropRight(manifest: string, right: string): void {
  if (!readFileSync(manifest, 'utf8').includes(`permission.${right}"`)) {
    const dropped = `<uses-permission android:name="android.permission.${right}" tools:node="remove" />`;
    const tools = ' xmlns:tools="http://schemas.android.com/tools"';
    edit(
      manifest,
      [/<manifest[^>]*/, (tag) => (tag.includes(tools) ? tag : tag + tools)],
      [/(?=\s*<\/manifest>)/, `\n    ${dropped}`],
    );
  }
}

function setUpIos(): void {
  const app = 'ios/App/App';
  for (const file of ['Info.plist', 'App.entitlements', 'PrivacyInfo.xcprivacy']) {
    const entries = { ...readList(`${app}/${file}`), ...readList(`phones/xcode/${file}`) };
    writeFileSync(`${app}/${file}`, plist.build(entries));
  }
  copyFileSync('phones/xcode/PushNotices.swift', `${app}/PushNotices.swift`);
  edit(`${app}/AppDelegate.swift`, [/(\s*LaunchTap.*)?(?=\s*return true)/, '\n        LaunchTap.keep()']);

  const project = 'ios/App/App.xcodeproj/project.pbxproj';
  edit(
    project,
    // On an older system the app wouldn't start.
    [/IPHONEOS_DEPLOYMENT_TARGET = .*;/g, 'IPHONEOS_DEPLOYMENT_TARGET = 17.0;'],
    [/MARKETING_VERSION = .*;/g, `MARKETING_VERSION = ${version};`],
    [/CURRENT_PROJECT_VERSION = .*;/g, `CURRENT_PROJECT_VERSION = ${build};`],
    [/developmentRegion = .*;/, 'developmentRegion = ru;'],
    [/knownRegions = \([^)]*\)/, 'knownRegions = (\n\t\t\t\tru,\n\t\t\t\tBase,\n\t\t\t)'],
  );
  if (!readFileSync(project, 'utf8').includes('CODE_SIGN_ENTITLEMENTS')) {
    edit(project, [/(?=CODE_SIGN_STYLE)/g, 'CODE_SIGN_ENTITLEMENTS = App/App.entitlements;\n\t\t\t\t']);
  }
  addToXcode(project, 'PushNotices.swift', 'SceneDelegate.swift');
  addToXcode(project, 'PrivacyInfo.xcprivacy', 'config.xml');
  if (existsSync(`${app}/GoogleService-Info.plist`)) {
    addToXcode(project, 'GoogleService-Info.plist', 'config.xml');
  }
}

/** Names a file wherever the project names one of the same kind, under ids of its own. */
function addToXcode(project: string, file: string, similar: string): void {
  if (!readFileSync(project, 'utf8').includes(file)) {
    const rename = (id: string) =>
      createHash('sha1').update(`${file} ${id}`).digest('hex').slice(0, 24).toUpperCase();
    edit(project, [
      new RegExp(`^.*\\b${similar}\\b.*\n`, 'gm'),
      (line) => line + line.replaceAll(similar, file).replace(/\b[0-9A-F]{24}\b/g, rename),
    ]);
  }
}

/** Puts the logo in place of Capacitor's. */
async function drawPictures(): Promise<void> {
  const logo = readFileSync('src/assets/logo.svg', 'utf8');
  const kinds = [
    { name: 'splash', share: 0.15, ground: colors.splash },
    // Android cuts the icon out of the middle of this one.
    { name: 'foreground', share: 0.67, ground: 'none' },
    { name: '', share: 1, ground: colors.logo },
  ];
  const files = globSync([
    'android/app/src/main/res/*/{splash,ic_launcher*}.png',
    'ios/App/App/Assets.xcassets/{AppIcon.appiconset,Splash.imageset}/*.png',
  ]);
  for (const file of files) {
    const { width, height } = await sharp(file).metadata();
    const { share, ground } = kinds.find(({ name }) => basename(file).includes(name))!;
    const size = Math.max(width, height) * share;
    const place = `x="${(width - size) / 2}" y="${(height - size) / 2}" width="${size}" height="${size}"`;
    const drawing = `
      <svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">
        <rect width="100%" height="100%" fill="${ground}"/>
        ${logo.replace('<svg ', `<svg ${place} `)}
      </svg>`;
    const picture = sharp(Buffer.from(drawing));
    // The App Store takes no icon that could be transparent.
    await (ground === 'none' ? picture : picture.flatten()).toFile(file);
  }
}

function readList(path: string): PlistObject {
  return existsSync(path) ? (plist.parse(readFileSync(path, 'utf8')) as PlistObject) : {};
}

/** Replaces what each pattern matches, and fails when the file has nothing like it any more. */
function edit(path: string, ...changes: [from: RegExp, to: string | ((match: string) => string)][]): void {
  let text = readFileSync(path, 'utf8');
  for (const [from, to] of changes) {
    if (text.search(from) < 0) {
      throw new Error(`${path}: nothing matches ${from}`);
    }
    text = text.replace(from, typeof to === 'string' ? () => to : to);
  }
  writeFileSync(path, text);
}

/** Its own output shows only when it fails. */
function runCapacitor(...args: string[]): void {
  execFileSync(process.execPath, ['node_modules/@capacitor/cli/bin/capacitor', ...args], {
    encoding: 'utf8',
    env: { ...process.env, CI: 'true' },
  });
}
