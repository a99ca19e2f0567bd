import { ApiPaths } from './api-paths';
import { AppEnvironment, AppType, AuthType, ClientType, DeviceResolution } from './app-environment';
import { BuiltInConfig } from './built-in-config';
import { DictionarySettings } from './dictionary-settings';
import { DocumentEndpoints } from './document-endpoints';
import { HistorySettings } from './history-settings';
import { applySettings } from './layers';
import { PayControlSettings } from './pay-control-settings';
import { ProductSettings } from './product-settings';
import { PropertiesSettings } from './properties-settings';
import { SecuritySettings } from './security-settings';
import { SigningSettings } from './signing-settings';
import { UserSettings } from './user-settings';

describe('the addresses of the bank', () => {
  const session = { IsDemoMode: false };

  beforeEach(() => {
    AppEnvironment.init({ appType: AppType.Mobile, clientType: ClientType.Ul, authType: AuthType.Digest });
    applySettings({ apiEndpoint: '/api/', demoApiEndpoint: '/demo/', contentEndpoint: './assets/' });
    session.IsDemoMode = false;
    ApiPaths.setInjector(session);
  });

  it('follow the demo mode at every read', () => {
    const { EndPoints } = UserSettings.Instance;
    expect([EndPoints.Login, ApiPaths.PublicPath]).toEqual(['/api/rest/corp/login', '/api/rest/public/']);
    session.IsDemoMode = true;
    expect([EndPoints.Login, ApiPaths.PublicPath]).toEqual(['/demo/rest/corp/login', '/demo/rest/public/']);
    expect(ApiPaths.Ping).toBe('/demo/rest/corp/ping');
  });

  it('follow the kind of client, of login and of device', () => {
    AppEnvironment.init({
      appType: AppType.Web,
      clientType: ClientType.Fl,
      deviceResolution: DeviceResolution.tablet,
    });
    expect(ApiPaths.ClientRestPath).toBe('/api/rest/stateful/personal/');
    expect(ApiPaths.ContentPath).toBe('./assets/tablet/');
  });

  it('stay when a layer carries an empty one; only the settings file can be given up', () => {
    applySettings({ apiEndpoint: '', settingsEndpoint: '/settings' });
    expect(ApiPaths.BasePath).toBe('/api/');
    expect(ApiPaths.SettingsEndpoint).toBe('/settings/vornet-settings.json');
    applySettings({ settingsEndpoint: '' });
    expect(ApiPaths.SettingsEndpoint).toBe('');
  });

  it('take optional, combined and parameterised forms', () => {
    const corp = '/api/rest/corp/';
    const history = HistorySettings.Instance.EndPoints;
    const dictionary = DictionarySettings.Instance.EndPoints;
    const products = ProductSettings.Instance.ProductEndPoints;
    expect(products.GetCreditLines).toBe('');
    expect(history.GetStatementsOnline1CV2).toBe('');
    expect(dictionary.CurrTimePay).toBe('');

    applySettings(BuiltInConfig);
    applySettings({
      dictionary: { endpoints: { dictionary: 'dic?', currTimePay: 'hours' } },
      signing: { endpoints: { signDocumentForType: [{ Type: 'SMS', Rest: 'sms/sign' }] } },
      user: { endpoints: { restoreEmployee: 'restore', changePushStatusUrl: 'https://push' } },
      payControlOptions: { endpoints: { basePath: '' } },
      paycontrolEndpoint: 'https://keys/',
    });

    const { EndPoints: user } = UserSettings.Instance;
    const { EndPoints: signing } = SigningSettings.Instance;
    expect({
      creditLines: products.GetCreditLines,
      service: products.GetServiceEndPoints('limit_kind'),
      hours: dictionary.CurrTimePay,
      sms: signing.getSigRestForType('SMS'),
      other: signing.getSigRestForType('KSK'),
      restore: user.RestoreEmployeeSendAgain,
      push: user.PostChangePushStatus,
      device: user.RegistrationDeviceNotify('1', 'Телефон & Ко', 'a'),
      known: user.CheckDeviceNotify('1', 'a'),
      left: user.UnsubscribeDeviceNotify('1'),
      limits: products.GetCardLimits('7'),
      picture: products.GetImageTypeCard('mir'),
      deposits: [products.CreateDepositCustom(), products.CreateDepositCustom('velk')],
      unblock: DocumentEndpoints.Instance.EndPoints.UnblockCardRequest,
      print: history.StatementsPrint(false, true),
      key: PayControlSettings.Instance.EndPoints.ConfirmTransaction,
    }).toEqual({
      creditLines: `${corp}velk/credit_line?sync=true`,
      service: '/api/public/json?service=limit_kind',
      hours: '/api/public/dic?hours',
      sms: `${corp}sms/sign`,
      other: `${corp}document/sign/v2`,
      restore: '/api/rest/public/restore/send_again',
      push: 'https://push/public/json',
      device: `${corp}notify/xmpp/registration_device?device_id=1&device_name=${encodeURIComponent('Телефон & Ко')}&push_id=a&platform=Android`,
      known: `${corp}notify/xmpp/check_device?device_id=1&push_id=a`,
      left: `${corp}notify/xmpp/unsubscribe_device?device_id=1`,
      limits: `${corp}card/7/limits`,
      picture: '/api/public/json?service=card_image&plasticType=mir',
      deposits: [`${corp}request/process/open_contr`, `${corp}velk/request/process/open_contr`],
      unblock: `${corp}velk/request_unlock_card_ul`,
      print: `${corp}print/zip/stm_`,
      key: 'https://keys/transaction/confirm',
    });
  });
});

it('the mask of the SMS code follows its length unless a mask is given', () => {
  const { Sms } = SecuritySettings.Instance;
  SecuritySettings.setOptions({ sms: { codeLength: 6, codeFieldMask: '**********' } });
  expect(Sms.CodeFieldMask).toBe('**********');
  SecuritySettings.setOptions({ paycontrol: {} });
  expect(Sms.CodeFieldMask).toBe('**********');
  SecuritySettings.setOptions({ sms: { codeLength: 5 } });
  expect(Sms.CodeFieldMask).toBe('99999');
});

it('a demo is offered only with a login and a password', () => {
  const { Demo } = UserSettings.Instance;
  UserSettings.setOptions({ demoMode: { login: 'Demo', password: '' } });
  expect(Demo.IsDemoMode).toBe(false);
  UserSettings.setOptions({ demoMode: { password: 'secret' } });
  UserSettings.setOptions({ demoMode: { password: '' } });
  expect(Demo.IsDemoMode).toBe(true);
});

it('free settings grow layer by layer', () => {
  applySettings({ customSrc: { a: 1, properties: { c: 3 } } });
  applySettings({ customSrc: { b: 2, properties: { d: 4 } } });
  expect(['a', 'b', 'c'].map((key) => PropertiesSettings.getProperties(key))).toEqual([1, 2, '']);
  expect(['a', 'c', 'd'].map((key) => PropertiesSettings.getNormalProperties(key))).toEqual(['', 3, 4]);
});
