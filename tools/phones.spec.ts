import assert from 'node:assert/strict';
import { execFileSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, globSync, readFileSync, writeFileSync } from 'node:fs';
import { test } from 'node:test';
import type { CapacitorConfig } from '@capacitor/cli';
import { JSDOM } from 'jsdom';
import plist from 'plist';
import type { PlistObject } from 'plist';
import ts from 'typescript';
import xcode from 'xcode';

// What `npm run phones` has made is read here, for only a machine with Android's and Apple's tools can compile it.

const read = (path: string) => readFileSync(path, 'utf8');
const { version } = JSON.parse(read('package.json'));
const resources = '{android/app,phones/android}/src/main';
/** The folders with the Android halves of the plug-ins, our own included. */
const plugins = [...read('android/capacitor.settings.gradle').matchAll(/new File\('\.\.\/(.+)'\)/g)]
  .map(([, folder]) => folder)
  .filter((folder) => folder !== 'node_modules/@capacitor/android/capacitor');
const sources = plugins.flatMap((folder) => globSync(`${folder}/src/main/**/*.{java,kt}`));

test("Android's files can be read, and what the manifests name is there", () => {
  const files = globSync(`${resources}/**/*.xml`);
  const texts = files.map(read);
  texts.forEach((text) => new JSDOM(text, { contentType: 'text/xml' }));
  const named = texts
    .filter((text) => text.includes('<manifest'))
    .flatMap((text) => [...text.matchAll(/"@(\w+)\/(\w+)"/g)]);
  assert.ok(named.length > 5);
  for (const [reference, kind, name] of named) {
    const isFile = globSync(`${resources}/res/${kind}*/${name}.*`).length > 0;
    assert.ok(isFile || texts.some((text) => text.includes(`<${kind} name="${name}"`)), reference);
  }
  const application = read('android/app/src/main/AndroidManifest.xml');
  assert.match(application, /allowBackup="false"/);
});

test("Xcode's project can be read, and what it lists is there", () => {
  const { objects } = xcode.project('ios/App/App.xcodeproj/project.pbxproj').parseSync().hash.project;
  const entries = <T>(section: object = {}) =>
    Object.values(section).filter((entry) => typeof entry === 'object') as T[];

  const files = entries<{ path: string; sourceTree: string }>(objects.PBXFileReference)
    .filter(({ sourceTree }) => sourceTree === '"<group>"')
    .map(({ path }) => path);
  assert.ok(files.includes('PrivacyInfo.xcprivacy') && files.includes('PushNotices.swift'));
  const missing = files.filter((path) => !existsSync(`ios/App/App/${path}`));
  assert.deepEqual(missing, []);

  const settings = entries<{ buildSettings: Record<string, string> }>(objects.XCBuildConfiguration)
    .map(({ buildSettings }) => buildSettings)
    .filter(({ INFOPLIST_FILE }) => INFOPLIST_FILE);
  assert.equal(settings.length, 2);
  for (const { IPHONEOS_DEPLOYMENT_TARGET, MARKETING_VERSION, ...lists } of settings) {
    assert.deepEqual([IPHONEOS_DEPLOYMENT_TARGET, MARKETING_VERSION], ['17.0', version]);
    for (const file of [
      lists['INFOPLIST_FILE'],
      lists['CODE_SIGN_ENTITLEMENTS'],
      'App/PrivacyInfo.xcprivacy',
    ]) {
      assert.ok(Object.keys(plist.parse(read(`ios/App/${file}`))).length, file);
    }
  }
});

test('every plug-in finds in the installed Capacitor what it imports', () => {
  const core = 'node_modules/@capacitor/android/capacitor/src/main/java';
  const isThere = (name: string) =>
    [name, name.replace(/\/\w+$/, '')].some((path) => existsSync(`${core}/${path}.java`)) ||
    existsSync(`${core}/${name}`);
  assert.ok(sources.length > plugins.length);
  const missing = sources.flatMap((file) =>
    [...read(file).matchAll(/^import (?:static )?(com\.getcapacitor[\w.]*\w)/gm)]
      .filter(([, name]) => !isThere(name.replaceAll('.', '/')))
      .map(([line]) => `${file}: ${line}`),
  );
  assert.deepEqual(missing, []);
});

test('every plug-in finds in the Android that it is compiled for what it uses', () => {
  const [, version] = /compileSdkVersion = (\d+)/.exec(read('android/variables.gradle'))!;
  const typings = `node_modules/@nativescript/types-android/lib/android/android-platform-${version}.d.ts`;
  assert.ok(existsSync(typings), `@nativescript/types-android doesn't know Android ${version}`);
  const uses = sources.flatMap((file) => findAndroidNames(read(file)).map((name) => `${name}; // ${file}`));
  assert.ok(uses.length > sources.length);
  const path = 'dist/android-names.ts';
  writeFileSync(path, uses.join('\n'));
  const program = ts.createProgram([path, typings], { types: [] });
  const missing = program
    .getSemanticDiagnostics(program.getSourceFile(path))
    .map(({ file, start }) => uses[file!.getLineAndCharacterOfPosition(start!).line]);
  assert.deepEqual(missing, []);
});

/** Each name with its package, and each member that is reached through the name of an imported class. */
function findAndroidNames(source: string): string[] {
  const code = source.replace(/"(\\.|[^"\\\n])*"|'\\?.'|\/\*[^]*?\*\/|\/\/.*/g, '');
  const names = [...code.matchAll(/(?<![\w.])android(\.\w+)+/g)].map(([name]) => name);
  const members = [...code.matchAll(/^import (android\.[\w.]+\.(\w+));?$/gm)].flatMap(([, name, ending]) =>
    [...code.matchAll(new RegExp(`(?<![\\w.])${ending}(\\.\\w+)`, 'g'))].map(([, member]) => name + member),
  );
  return [...new Set([...names, ...members])];
}

test("no plug-in asks for what Android's build tools have given up", () => {
  const former = /'proguard-android\.txt'|compileSdkVersion =|jcenter\(/;
  const refused = plugins.filter((folder) => former.test(read(`${folder}/build.gradle`)));
  assert.deepEqual(refused, []);
});

test('the versions agree', () => {
  const capacitor = ['core', 'cli', 'android', 'ios'].map(
    (name) => JSON.parse(read(`node_modules/@capacitor/${name}/package.json`)).version,
  );
  assert.equal(new Set(capacitor).size, 1, `Capacitor's parts have the versions ${capacitor.join()}`);
  assert.match(read('android/app/build.gradle'), new RegExp(`versionName "${version}"`));
});

test("a store's build has no right to install updates, wherever a release has added others", () => {
  const manifest = 'android/app/src/main/AndroidManifest.xml';
  const ours = read(manifest);
  const vibrate = '<uses-permission android:name="android.permission.VIBRATE" />';
  writeFileSync(manifest, ours.replace('</manifest>', `    ${vibrate}\n</manifest>`));
  execFileSync(process.execPath, ['tools/phones.ts', '--store']);
  const stores = read(manifest);
  writeFileSync(manifest, ours);
  assert.ok(ours.includes('INSTALL_PACKAGES') && stores.includes(vibrate));
  assert.doesNotMatch(stores, /INSTALL_PACKAGES/);
});

test('the app may not record sound, though a library asks for it', () => {
  const manifest = new JSDOM(read('android/app/src/main/AndroidManifest.xml'), { contentType: 'text/xml' });
  const removed = [...manifest.window.document.querySelectorAll('uses-permission')]
    .filter((right) => right.getAttributeNS('http://schemas.android.com/tools', 'node') === 'remove')
    .map((right) => right.getAttribute('android:name'));
  assert.deepEqual(removed, ['android.permission.RECORD_AUDIO', 'android.permission.MODIFY_AUDIO_SETTINGS']);
});

test('iOS finds a text for whatever a field for files asks it for', () => {
  const texts = plist.parse(read('ios/App/App/Info.plist')) as Record<string, string>;
  for (const device of ['Camera', 'Microphone']) {
    assert.match(texts[`NS${device}UsageDescription`], /[а-я]/);
  }
});

const readConfig = (path: string) => JSON.parse(read(path)) as CapacitorConfig;

test('after the camera an iPhone has a light clock on the dark heading again', () => {
  assert.equal(readConfig('ios/App/App/capacitor.config.json').plugins?.StatusBar?.style, 'DARK');
});

test('no style mixes a colour: while such a one fades, iPhones with iOS 17 may hang for good', () => {
  const styles = globSync('ios/App/App/public/**/*.{css,js}').map(read);
  assert.ok(styles.some((style) => style.includes('--accent-pressed')));
  assert.ok(!styles.some((style) => /color-mix\(|\bcolor\(srgb/.test(style)));
});

test('only Android has a page for old web views, and the app brings it', () => {
  const { android, server } = readConfig('android/app/src/main/assets/capacitor.config.json');
  assert.ok(existsSync(`android/app/src/main/assets/public/${server?.errorPath}`));
  // Without this, phones of Huawei would start the app in web views that are too old for it.
  assert.ok(android!.minHuaweiWebViewVersion! >= 12);
  assert.equal(readConfig('ios/App/App/capacitor.config.json').server?.errorPath, undefined);
});

test('a second run changes nothing, not even what a release has added', () => {
  const rights = 'ios/App/App/App.entitlements';
  const ours = read(rights);
  const added = { 'com.apple.developer.associated-domains': ['applinks:vornet.example'] };
  writeFileSync(rights, plist.build({ ...(plist.parse(ours) as PlistObject), ...added }));
  const sum = () =>
    globSync('{android,ios}/**/*', { withFileTypes: true })
      .filter((entry) => entry.isFile())
      .map((entry) => `${entry.parentPath}/${entry.name}`)
      .sort()
      .map((path) => `${path} ${createHash('sha1').update(readFileSync(path)).digest('hex')}`);
  const first = sum();
  execFileSync(process.execPath, ['tools/phones.ts']);
  const second = sum();
  writeFileSync(rights, ours);
  assert.deepEqual(second, first);
});
