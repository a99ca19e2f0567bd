import type { PayControl } from './phone-parts';

/** Where no Cordova plug-in is installed, a phone has an empty one. */
interface Cordova {
  exec?(
    answered: (answer: unknown) => void,
    failed: (error: unknown) => void,
    service: string,
    action: string,
    args: unknown[],
  ): void;
}

/** The key store through the Cordova plug-in that a release supplies. */
export const nativePayControl: PayControl = {
  run: (action, ...args) =>
    new Promise((resolve, reject) => {
      const { cordova } = window as { cordova?: Cordova };
      if (cordova?.exec) {
        cordova.exec(resolve, reject, 'PayControlPlugin', action, args);
      } else {
        reject(new Error('The PayControl plug-in is not installed'));
      }
    }),
};
