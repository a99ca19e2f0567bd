/*
 * Holds the limits and prompts of PIN and biometric login; a layer can replace one prompt text and
 * keep the rest, while 0 attempts is ignored and leaves the number as it was.
 */
import { group, merged, options, present, settings, truthy } from './options';

/** PIN and biometrics. */
export class MobileOptions extends options({
  PinCodeAttempsRemaining: truthy(3),
  TouchIdEnabled: present(true),
  FaceIdEnabled: present(true),
  /** What the phone shows when it asks for a finger or a face. */
  FingerprintConfig: merged({
    locale: 'ru',
    clientId: 'myAppName',
    disableBackup: true,
    localizedFallbackTitle: 'Использовать Pin',
    localizedReason: 'Пожалуйста, подтвердите подлинность',
    dialogTitle: 'Использовать Pin',
    dialogMessage: 'Пожалуйста, подтвердите подлинность',
    title: 'Вход в банк',
    subtitle: 'Пожалуйста, подтвердите подлинность',
    description: 'Аутентифицировать и войти в свою учетную запись.',
    fallbackButtonTitle: 'Пин код',
    cancelButtonTitle: 'Отмена',
  }),
}) {}

/**
 * Section and group share a name, so layers nest it twice: { mobile: { mobile: { touchIdEnabled:
 * false } } }.
 */
export const MobileSettings = settings('mobile', { Mobile: group('mobile', MobileOptions) });
