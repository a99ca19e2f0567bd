import { ErrorCodeKind, ErrorModel, isUserBlocked } from '@/core/http';

/** Whether the bank refuses the user. A 403 without the bank's code comes from something on the way to it. */
export function endsSession({ StatusCode, ErrorCode }: ErrorModel): boolean {
  return (
    StatusCode === 401 ||
    (StatusCode === 403 && ErrorCode !== undefined) ||
    ErrorCode === ErrorCodeKind.DeviceNotRegistered ||
    isUserBlocked(ErrorCode)
  );
}
