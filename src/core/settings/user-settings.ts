import { ApiPaths, clientPath, publicPath } from './api-paths';
import {
  filledList,
  filledText,
  flag,
  from,
  group,
  number,
  options,
  present,
  reading,
  settings,
  toList,
  truthy,
} from './options';
import type { Option } from './options';

export class UserEndPoints extends options({
  Login: clientPath('login'),
  Logout: clientPath('logout'),
  GetOrganization: clientPath('client_info/organization'),
  GetEmployee: clientPath('client_info/employee'),
  GetPinAuth: clientPath('pin/auth'),
  GetCompany: clientPath('company'),
  GetActiveCompany: clientPath('company/active'),
  ChangeCompany: clientPath('company/change_active/'),
  GetDocSetting: clientPath('system/property'),
  GetSessionTimeLife: clientPath('system/property?resource=SERVICES/SECURITY'),
  ChangePasswordWithoutConfirm: clientPath('userlogindata/passwd/change/v2'),
  GetSimplePassList: clientPath('userlogindata/passwd/simplepasslist'),
  ChangeLoginWithoutConfirm: clientPath('userlogindata/login/change'),
  ChangeLoginRequest: clientPath('userlogindata/login/change/request'),
  ChangeLoginConfirm: clientPath('userlogindata/login/change/confirm/v2'),

  CreatePinGetParams: clientPath('pin/request_parameters'),
  CreatePinRegister: clientPath('pin/register/v2'),
  CreatePinConfirm: clientPath('pin/confirm/v3'),
  GetRegistredDeviceList: clientPath('pin/devices'),

  RestoreEmployee: restorePath('/input'),
  RestoreEmployeeConfirm: restorePath('/confirm'),
  RestoreEmployeeSendAgain: restorePath('/send_again'),
  RestoreEmployeeSettings: restorePath('/info/setup'),
  GetRestoreCaptcha: publicPath('captcha'),
  /** The access-restore code goes in the address instead of the body. */
  RestoreInQueryParams: present(false),

  WebChatSettings: from('webChat', clientPath(present(''))),
  /** The chat's host, when it isn't the one that the chat's own settings name. */
  WebChatDomain: present(''),

  GetUnreadPush: clientPath(present('')),
  GetPushHistory: clientPath(present('')),
  PutPushRegistration: from('pushRegistration', clientPath(present(''))),
  GetPushCheckDevice: from('pushCheckDevice', clientPath(present(''))),
  DeleteUnsubscribeDevice: from('unsubscribeDevice', clientPath(present(''))),
  ChangePushStatusUrl: present(''),
  ChangePushStatus: present(''),
}) {
  get PostChangePushStatus(): string {
    return `${this.ChangePushStatusUrl}/public/${this.ChangePushStatus}`;
  }

  RegistrationDeviceNotify(deviceId: string, deviceName: string, pushId: string): string {
    const device = { device_id: deviceId, device_name: deviceName, push_id: pushId, platform: 'Android' };
    return noticesPath('registration_device', device);
  }

  CheckDeviceNotify(deviceId: string, pushId: string): string {
    return noticesPath('check_device', { device_id: deviceId, push_id: pushId });
  }

  UnsubscribeDeviceNotify(deviceId: string): string {
    return noticesPath('unsubscribe_device', { device_id: deviceId });
  }
}

/** The session timer. Times are set in seconds and read in milliseconds. */
export class SessionOptions extends options({
  OnSessionCheckTimeLife: flag(),
  /** The times below hold; otherwise the server is asked for them first. */
  OffGetSessionTimeLife: flag(),
  SessionTimeLife: milliseconds(900),
  SessionMinTime: milliseconds(60),
  SessionStepTime: milliseconds(10),
}) {}

export interface TestUser {
  login: string;
  password: string;
  description: string;
}

export interface TestApiEndpoint {
  path: string;
  description: string;
}

/** Where a tester's choice of a bank is kept for the next start. */
export const API_END_POINT_KEY = 'API_END_POINT_KEY';

/** What a tester finds on the login page. */
export class TestingOptions extends options({
  OnTestMode: flag(),
  TestUsers: filledList<TestUser>(),
  TestApiEndpoints: filledList<TestApiEndpoint>(),
}) {}

/** Patterns of characters that are removed while the user types. */
interface ReplacedCharacters {
  login: string;
  password: string;
}

export class LoginOptions extends options({
  UseCustomAuthErrMessage: flag(),
  CustomAuthErrMessage: truthy(''),
  /** The server is asked which company is the active one. */
  SpecifyGetActiveCompany: flag(),
  /** The error code with which the server sends the requisites of a blocked company. */
  OrganizationBlockedCode: number(1030),
  DenyEmailLogin: flag(),
  LoginFormReplaceCharacter: truthy<ReplacedCharacters>(),
  SettingsReplaceCharacter: truthy<ReplacedCharacters>(),
  /** Changing an expired password also completes the login. */
  AutologinAfterPasswordExpired: flag(),
  OnRestoreEmployee: flag(),
  /** Organisations that are offered the web chat; without a list, all are. */
  EmployersIdChatAvailable: reading(truthy<unknown>(), (ids) => (ids ? toList(ids).map(String) : undefined)),
  OnShowBlock: flag(),
  RoutesForShowBlock: present<readonly string[]>([]),
  PushEnable: present(false),
}) {}

/** The user that shows the app to visitors. */
export class DemoOptions extends options({ Login: filledText(), Password: filledText() }) {
  /** Whether a demo can be offered at all. */
  get IsDemoMode(): boolean {
    return !!this.Login && !!this.Password;
  }
}

export const UserSettings = settings('user', {
  EndPoints: group('endpoints', UserEndPoints),
  Session: group('session', SessionOptions),
  Testing: group('testing', TestingOptions),
  Basic: group('basic', LoginOptions),
  Demo: group('demoMode', DemoOptions),
});

function noticesPath(action: string, query: Record<string, string>): string {
  const values = Object.entries(query).map(([name, value]) => `${name}=${encodeURIComponent(value)}`);
  return `${ApiPaths.ClientRestPath}notify/xmpp/${action}?${values.join('&')}`;
}

function restorePath(step: string): Option<string, string> {
  return from(
    'restoreEmployee',
    reading(publicPath(present('restore_employee_ul')), (path) => path + step),
  );
}

function milliseconds(seconds: number): Option<number> {
  return reading(truthy(seconds), (value) => value * 1000);
}
