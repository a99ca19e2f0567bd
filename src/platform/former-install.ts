import type { Preferences, SecureStore } from './phone-parts';

/** The keychain of iOS outlives the app, its preferences don't: a store without its mark there is a former app's. */
export async function forgetFormerInstall(
  name: string,
  store: SecureStore,
  preferences: Preferences,
): Promise<void> {
  const mark = `${name}.installed`;
  if (!(await preferences.get(mark))) {
    await store.clear();
    await preferences.set(mark, 'true');
  }
}
