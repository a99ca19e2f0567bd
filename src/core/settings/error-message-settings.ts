import { flag, present, settings } from './options';

export const ErrorMessageSettings = settings('error', {
  /** The app's own texts stand in for those of the server. */
  UseCustomErrorMessage: flag(),
  /** Codes, as text, that keep the server's text all the same. */
  UnusedCustomErrorMessageForCodes: present<readonly string[]>([]),
});
