import { ActionButtonModel } from '@/ui/kit';
import { MailSettings } from '../mail-settings';
import type { MailMessage } from './mail-message';

/** The buttons of these codes that the settings allow, the highest order first. */
export function prepareActions(codes: readonly string[]): ActionButtonModel[] {
  const table = MailSettings.Instance.MailOptions.MessageActions;
  return codes
    .flatMap((code) =>
      table[code]?.enabled ? new ActionButtonModel(code, table[code].title, table[code].order) : [],
    )
    .sort((one, other) => other.Order - one.Order);
}

/** What brings a letter to the bank that is signed in part, or signed and not sent. */
export function getSendingActions({ IsSource, IsSigned, Actions }: MailMessage): ActionButtonModel[] {
  if (!IsSource) {
    return [];
  }
  if (!IsSigned) {
    return Actions.includes('sign_and_send') || Actions.includes('sign_on_client')
      ? prepareActions(['sign_and_send'])
      : [];
  }
  // Whatever the settings say: there is no other way to send it.
  return Actions.includes('send')
    ? [
        new ActionButtonModel(
          'send',
          MailSettings.Instance.MailOptions.MessageActions['send']?.title ?? 'Отправить',
        ),
      ]
    : [];
}
