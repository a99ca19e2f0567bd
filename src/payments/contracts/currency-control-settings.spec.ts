import { AppEnvironment, AppType, AuthType, BuiltInConfig, ClientType, applySettings } from '@/core/settings';
import { CurrencyControlSettings } from './currency-control-settings';

const corp = '/api/rest/corp/';

it('puts the prefix only before the addresses that take it', () => {
  AppEnvironment.init({ appType: AppType.Mobile, clientType: ClientType.Ul, authType: AuthType.Digest });
  applySettings(BuiltInConfig);
  applySettings({
    apiEndpoint: '/api/',
    currencyControl: { endpoints: { prefix: 'cc', getSupportDocument: 'docs' } },
  });
  const { GetDealPassList, GetSupportDocuments, GetEntitledPerson } =
    CurrencyControlSettings.Instance.EndPoints;
  expect([GetDealPassList, GetSupportDocuments, GetEntitledPerson]).toEqual(
    ['cc/cur_rko_dealpass', 'cc/docs', 'cur_rko_entitled_person'].map((path) => corp + path),
  );
});
