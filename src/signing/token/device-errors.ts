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
  override ErrorText = 'Устройство заблокировано. Повторите операцию и введите его PIN-код.';

  constructor(
    readonly DeviceId: string,
    readonly Type: CryptoTypeCode,
  ) {
    super();
  }
}

/** What the user is told of a connector's failure. */
export function readDeviceFailure(failure: unknown, { DeviceId, Type }: DeviceAddress): unknown {
  if (failure instanceof DeviceLockedError) {
    return new CryptoProviderNotLoggedInError(DeviceId, Type);
  }
  // Only the connector's own words: other errors, such as that of a dropped request, keep their class.
  return failure instanceof Error && failure.name === 'Error' ? ErrorModel.create(failure.message) : failure;
}
