import { ErrorCodeKind, ErrorModel } from '@/core/http';
import { DeviceLockedError } from '@/platform';
import { CryptoTypeCode } from '@/signing/confirmation';

/** A device as its connector knows it. */
export interface DeviceAddress {
  readonly DeviceId: string;
  readonly Type: CryptoTypeCode;
}

/** The device wants its PIN first. */
export class CryptoProviderNotLoggedInError extends ErrorModel implements DeviceAddress {
  override ErrorCode = ErrorCodeKind.CryptoProviderNotLoggedIn;
  override ErrorText = 'Устройство заблокировано. Попробуйте ещё раз и введите его PIN-код.';

  constructor(
    readonly DeviceId: string,
    readonly Type: CryptoTypeCode,
  ) {
    super();
  }
}

/** What the user is told when the work with a device fails. */
export function readDeviceFailure(failure: unknown, { DeviceId, Type }: DeviceAddress): unknown {
  if (failure instanceof DeviceLockedError) {
    return new CryptoProviderNotLoggedInError(DeviceId, Type);
  }
  return readConnectorFailure(failure);
}

/** A connector's own words are for the user. Other errors, such as that of a dropped request, keep their class. */
export function readConnectorFailure(failure: unknown): unknown {
  return failure instanceof Error && failure.name === 'Error' ? ErrorModel.create(failure.message) : failure;
}
