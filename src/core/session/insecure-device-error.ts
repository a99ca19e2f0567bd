import { ErrorModel } from '@/core/http';

export const noScreenLockText = 'Device is not secure';

/** The phone has no place to keep secrets: it lacks a screen lock, or its secure store has failed. */
export class InsecureDeviceError extends ErrorModel {
  constructor(errorText: string) {
    super({ errorCode: 0, errorText });
  }
}

/** Whether the user can mend this failure by setting a screen lock. */
export function lacksScreenLock(error: unknown): boolean {
  return error instanceof InsecureDeviceError && error.ErrorText === noScreenLockText;
}
