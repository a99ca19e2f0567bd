import { bootstrapApplication } from '@angular/platform-browser';
import { findPhone } from '@/platform';
import { AppComponent } from './app/app.component';
import { appConfig } from './app/app.config';
import { applyOwnSettings } from './app/settings';

applyOwnSettings();
findPhone()
  .then((phone) => bootstrapApplication(AppComponent, { providers: [...appConfig.providers, ...phone] }))
  .catch((error) => console.error(error));
