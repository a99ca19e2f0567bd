/*
 * Lets the user pick one of the plugged-in devices and carries the pick into the security model.
 * createCryptoViewModel asks the registry for devices of the model's type and builds the form only
 * if there are some. The form starts on the first and writes the chosen serial into the model.
 */
import { ErrorCodeKind, ErrorModel } from '@/core/http';
import { CryptoDevice } from '@/platform';
import { CryptoSecurityModel, SecurityFormBase } from '@/signing/confirmation';
import { SelectControlModel, SelectItem } from '@/ui/forms/basic';
import { CryptoProviderRegistry } from './crypto-provider-registry';

/** The choice among the devices that are plugged in. */
export class CryptoDeviceForm extends SecurityFormBase<CryptoSecurityModel> {
  readonly device: SelectControlModel;

  constructor(model: CryptoSecurityModel, devices: readonly CryptoDevice[]) {
    super(model);
    const items = devices.map((device) => new SelectItem(device, device.Name));
    // The first device is preselected; createCryptoViewModel rules out an empty list, where
    // items[0] would be undefined.
    this.device = new SelectControlModel('Device', items[0], items, {
      label: 'Устройство криптографии',
      required: true,
    });
    this.addControl(this.device);
  }

  protected override updateModel(model: CryptoSecurityModel): void {
    // CryptoService.signData finds the device by Serial, not by Id, so the serial is what DeviceId
    // must hold here.
    model.DeviceId = this.getFormValue<CryptoDevice>('Device')?.Serial ?? '';
  }
}

/** Fails when no device of the model's kind is plugged in. */
export async function createCryptoViewModel(
  registry: CryptoProviderRegistry,
  model: CryptoSecurityModel,
): Promise<CryptoDeviceForm> {
  const devices = await registry.getDevices(model.Type);
  if (devices.length === 0) {
    throw ErrorModel.create(
      'На вашем компьютере не найдено устройство',
      ErrorCodeKind.CryptoTokenNotFound,
      'Подключите USB-устройство',
    );
  }
  return new CryptoDeviceForm(model, devices);
}
