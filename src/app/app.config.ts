import { ApplicationConfig, ErrorHandler, provideBrowserGlobalErrorListeners } from '@angular/core';
import { RouteReuseStrategy, provideRouter } from '@angular/router';
import { IonicRouteStrategy, provideIonicAngular } from '@ionic/angular';
import { Dialogs } from '@/core/dialogs';
import { AppErrorHandler } from '@/core/errors';
import { CredentialsStore, NoConnectionDialog } from '@/core/http';
import { UserCredentialsService } from '@/core/session';
import { AppDialogs, NoConnectionNotice } from '@/ui/dialogs';
import { routes } from './routes';

export const appConfig: ApplicationConfig = {
  providers: [
    provideBrowserGlobalErrorListeners(),
    provideIonicAngular({ mode: 'md' }),
    provideRouter(routes),
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
    { provide: ErrorHandler, useExisting: AppErrorHandler },
    // What lower layers ask for and higher ones have:
    { provide: CredentialsStore, useExisting: UserCredentialsService },
    { provide: NoConnectionDialog, useExisting: NoConnectionNotice },
    { provide: Dialogs, useExisting: AppDialogs },
  ],
};
