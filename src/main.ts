import { bootstrapApplication } from '@angular/platform-browser';
import { trace } from '@/core/logging';
import { findPhone } from '@/platform';
import { appConfig } from './app/app-config';
import { AppRootComponent } from './app/app-root';
import { applyOwnSettings } from './app/own-settings';
import { startAnewAfterFreeze } from './app/start-anew-after-freeze';

applyOwnSettings();
startAnewAfterFreeze();
findPhone()
  .then((phone) => bootstrapApplication(AppRootComponent, { providers: [...appConfig.providers, ...phone] }))
  .then(() => trace('Bootstrap success'))
  .catch((error) => console.error(error));
