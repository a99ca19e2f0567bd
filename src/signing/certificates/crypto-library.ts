import { SecuritySettings } from '@/core/settings';
import { ServerModel, ServerRecord } from '@/core/utilities';
import { CryptoTypeCode, isDeviceType } from '@/signing/ways';

/** What the bank checks signatures with: it names the kind of the certificates that belong to it. */
export class CryptoLibrary extends ServerModel {
  readonly LibId = this.sent.text('id');
  readonly Title = this.sent.text('name');
  readonly Type = CryptoTypeCode[this.sent.text('typeCode') as CryptoTypeCode] as CryptoTypeCode | undefined;
  readonly IsCrypto = isDeviceType(this.Type);
  /** Its keys lie in files, which the user adds. */
  readonly CanAddPse = this.Type === CryptoTypeCode.WEB_MESSAGE_PRO;
  readonly Enabled = this.sent.flag('on');
  readonly AllowSelectDevice = this.sent.flag('allowSelectDevice');
  readonly CrlValidationRequired = this.sent.flag('crlValidationRequired');
  readonly Description = this.sent.text('description');
  readonly IntegrationCode = this.sent.text('integrationCode');
  readonly SafeTouchOnly = this.parameter('SAFE_TOUCH_ONLY') === 'true';
  readonly HardwareHash = this.parameter('HASH_TYPE') === 'hardware';
  readonly PublicKeyAlg = parseInt(this.parameter('PUBLIC_KEY_ALG'), 10) || 0;
  readonly PluginDownloadUrl = this.parameter('PLUGIN_DOWNLOAD_URL');
  /** The oldest connector that may serve it. */
  readonly MinVersion = this.parameter('MIN_PLUGIN_VERSION') || this.IntegrationCode;

  private parameter(key: string): string {
    const entries = new ServerRecord(this.sent.record('parameters')).list<{ key?: string }>('entry');
    return new ServerRecord(entries.find((entry) => entry.key === key)).text('value');
  }
}

/** The libraries that the settings name, for when the bank can't be asked. */
export function getBuiltInLibraries(): CryptoLibrary[] {
  const { JacartaId, RutokenId } = SecuritySettings.Instance.CryptoLib;
  return [
    new CryptoLibrary({ id: JacartaId, name: 'eToken GOST', typeCode: CryptoTypeCode.JACARTA_GOST }),
    new CryptoLibrary({ id: RutokenId, name: 'Актив Рутокен', typeCode: CryptoTypeCode.AKTIV_RUTOKEN }),
  ];
}

export function getLibId(type: CryptoTypeCode): string | undefined {
  return getBuiltInLibraries().find(({ Type }) => Type === type)?.LibId || undefined;
}

export function getLibType(id: string | number): CryptoTypeCode | undefined {
  return getBuiltInLibraries().find(({ LibId }) => LibId && LibId === `${id}`)?.Type;
}
