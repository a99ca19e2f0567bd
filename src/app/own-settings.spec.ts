/*
 * Starts the settings with and without a tester's choice and reads the address of the bank from
 * the global settings. The flag is changed in the very JSON object that `applyOwnSettings` reads,
 * so it is put back after each row.
 */
import { ApiPaths, HistorySettings } from '@/core/settings';
import environment from './environment/production.json';
import { applyOwnSettings } from './own-settings';

const { testing } = environment.user;
const { onTestMode } = testing;
afterEach(() => {
  testing.onTestMode = onTestMode;
  localStorage.clear();
});

it.each([
  ['the bank of the build', false, 'https://stand/api/', environment.apiEndpoint],
  ['the bank that a tester chose', true, 'https://stand/api/', 'https://stand/api/'],
  ['the bank of the build as long as a tester chose none', true, '', environment.apiEndpoint],
])('start the app with %s', (_, isTestMode, chosen, expected) => {
  testing.onTestMode = isTestMode;
  // The first row stores an address too, which the flag must overrule; an empty one counts as no
  // choice.
  localStorage.setItem('API_END_POINT_KEY', chosen);
  applyOwnSettings();
  expect(ApiPaths.BasePath).toBe(expected);
  expect(HistorySettings.Instance.EndPoints.GetStatements).toBe(`${expected}rest/corp/account/statement`);
});
