import { forgetFormerInstall } from './former-install';
import { MemoryStore } from './memory-store';

it('empties the store that a removed app has left, and only at the first start', async () => {
  const [keychain, preferences] = [new MemoryStore(), new MemoryStore()];
  await keychain.set('pin', 'former');
  await forgetFormerInstall('secrets', keychain, preferences);
  expect(await keychain.keys()).toEqual([]);

  await keychain.set('pin', 'new');
  await forgetFormerInstall('secrets', keychain, preferences);
  expect(await keychain.get('pin')).toBe('new');
});
