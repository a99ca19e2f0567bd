import { flag, group, option, options, reading, settings } from './options';

export class CoreOptions extends options({
  /** Seconds that a request may take; 0 or less for no limit. */
  HttpRequestTimeout: reading(option<unknown>(-1, isNumeric), Number),
  /** Secrets are hashed as windows-1251 bytes where the bank asks for "BssSHA1" without a salt. */
  EncodePasswordToWin1251: flag(),
  NeedEncodeLogin: flag(),
  SendSessionId: flag(),
}) {}

export const CoreSettings = settings('core', { CoreOptions: group('basic', CoreOptions) });

function isNumeric(given: unknown): boolean {
  return ['number', 'string', 'boolean'].includes(typeof given) || given === null
    ? !Number.isNaN(Number(given))
    : false;
}
