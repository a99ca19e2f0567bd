// Mends what some phone plug-ins get wrong in their native sources. `npm run phones` begins with it.
import { readFileSync, writeFileSync } from 'node:fs';

const patches = [
  // Android's build tools know this setting only by its newer name.
  ...['secure-storage', 'biometric-auth'].map((name) => ({
    file: `@aparajita/capacitor-${name}/android/build.gradle`,
    from: 'compileSdkVersion =',
    to: 'compileSdk =',
  })),
  // What isn't JSON arrives as it is, like on Android, and not as a sentence that says so.
  {
    file: '@capacitor/ios/Sources/Capacitor/Plugins/HttpRequestHandler.swift',
    from: 'return error.localizedDescription',
    to: 'return String(data: data, encoding: .utf8) ?? ""',
  },
];

for (const { file, from, to } of patches) {
  const path = new URL(`../node_modules/${file}`, import.meta.url);
  const patched = readFileSync(path, 'utf8').replaceAll(from, to);
  if (!patched.includes(to)) {
    throw new Error(`${file} has changed: see whether it still needs its patch`);
  }
  writeFileSync(path, patched);
}
