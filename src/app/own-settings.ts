import {
  API_END_POINT_KEY,
  AppEnvironment,
  AppType,
  AuthType,
  BuiltInConfig,
  ClientType,
  SettingsLayer,
  applySettings,
} from '@/core/settings';
import environment from './environment/production.json';

/** Puts all settings in place that the app brings along. Everything else reads them. */
export function applyOwnSettings(): void {
  AppEnvironment.init({ appType: AppType.Mobile, clientType: ClientType.Ul, authType: AuthType.Digest });
  applySettings(BuiltInConfig);
  applySettings({ ...environment, ...endpointOfTester() });
  if (DEVELOPER_TOOLS) {
    applySettings(settingsOfAddress());
  }
}

/** What the address asked for since the tab was opened: `?settings={"user":{"basic":{"pushEnable":true}}}`. */
function settingsOfAddress(): SettingsLayer {
  const text =
    new URLSearchParams(location.search).get('settings') ?? sessionStorage.getItem('settings') ?? '{}';
  const layer = JSON.parse(text) as SettingsLayer;
  sessionStorage.setItem('settings', text);
  return layer;
}

/** The bank that a tester chose on the login page the last time. */
function endpointOfTester(): { apiEndpoint?: string } {
  const apiEndpoint = environment.user.testing.onTestMode && localStorage.getItem(API_END_POINT_KEY);
  return apiEndpoint ? { apiEndpoint } : {};
}
