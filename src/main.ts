import { bootstrapApplication } from '@angular/platform-browser';
import { trace } from '@/core/logging';
import { findPhone } from '@/platform';
import { appConfig } from './app/app-config';
import { AppRootComponent } from './app/app-root';
import { applyOwnSettings } from './app/own-settings';
import { startAnewAfterFreeze } from './app/start-anew-after-freeze';

applyOwnSettings();
startAnewAfterFreeze();
// The web views of Huawei don't know `inert`, which keeps the user out of what is covered or being sent.
const inert = 'inert' in HTMLElement.prototype ? undefined : import('wicg-inert');
Promise.all([findPhone(), inert])
  .then(([phone]) =>
    bootstrapApplication(AppRootComponent, { providers: [...appConfig.providers, ...phone] }),
  )
  .then(() => trace('Bootstrap success'))
  .catch((error) => console.error(error));
