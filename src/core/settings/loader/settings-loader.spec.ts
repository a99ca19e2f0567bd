/*
 * Checks the loader against a stubbed `fetch`: refused files must leave no trace, and accepted
 * ones must reach the registry. The loader's slots are static and aren't emptied between tests, so
 * the refusals have to run before the test that loads successfully.
 */
import { SettingsRegistry } from '../settings-registry';
import { SettingsLoader } from './settings-loader';

const serve = (text: string, status = 200) =>
  vi.stubGlobal('fetch', async () => new Response(text, { status }));

// The last row serves valid settings with status 200, so only the check of the host can refuse it.
it.each([
  ['missing.json', '{}', 404, "Could not load file 'missing.json': 404"],
  ['page.json', '<html>', 200, 'holds no settings'],
  ['//elsewhere.example/settings.json', '{"callCenterPhone":"0"}', 200, "none of the app's files"],
])('applies nothing of %s', async (path, text, status, reason) => {
  serve(text, status);
  await expect(SettingsLoader.loadConfig(path)).rejects.toThrow(reason);
  expect(SettingsLoader.Instance).toBeUndefined();
  expect(() => SettingsLoader.getSettings(path)).toThrow(`File ${path} does not found`);
});

it('applies a file, and reads it anew each time', async () => {
  for (const callCenterPhone of ['100', '200']) {
    serve(JSON.stringify({ callCenterPhone }));
    await SettingsLoader.loadConfig('assets/settings.json');
    expect(SettingsRegistry.Instance.CallCenterPhone).toBe(callCenterPhone);
    expect([SettingsLoader.Instance, SettingsLoader.getSettings('assets/settings.json')]).toEqual([
      { callCenterPhone },
      { callCenterPhone },
    ]);
  }
});
