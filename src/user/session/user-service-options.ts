import { InjectionToken, Type } from '@angular/core';
import type { ModalComponentBase } from '@/ui/dialogs';
import type { PasswordOptions } from '../passwords/password-options';

/** Asks whether the session shall go on: `submit` says yes, `cancel` ends it. */
export interface SessionWarning extends ModalComponentBase<void> {
  initialize(secondsLeft: number): void;
}

export interface UserServiceOptions {
  /** Milliseconds that the bank has to answer `checkAuth` before the user is told. */
  readonly requestTimeout: number;
  readonly passwordSetting: PasswordOptions;
  /** Stands in place of the app's own warning; with null a session ends without one. */
  readonly sessionWarningComponent?: Type<SessionWarning> | null;
}

/** What a release can change about logging in by providing another value. */
export const UserServiceOptions = new InjectionToken<UserServiceOptions>('UserServiceOptions', {
  factory: () => ({
    requestTimeout: 10_000,
    passwordSetting: {
      passwordHashAlg: 'md5',
      condtionMessages: { UseDigits: 'цифры', UseRegister: 'строчные и прописные буквы латинского алфавита' },
      specChar: { required: true },
      register: { required: true },
      digits: { required: true },
    },
  }),
});
