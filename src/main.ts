import { bootstrapApplication } from '@angular/platform-browser';
import { findPhone } from '@/platform';
import { appConfig } from './app/app-config';
import { AppRootComponent } from './app/app-root';
import { applyOwnSettings } from './app/own-settings';

applyOwnSettings();
findPhone()
  .then((phone) => bootstrapApplication(AppRootComponent, { providers: [...appConfig.providers, ...phone] }))
  .catch((error) => console.error(error));
