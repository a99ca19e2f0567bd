import { provideHttpClient } from '@angular/common/http';
import { ApplicationConfig, ErrorHandler, provideBrowserGlobalErrorListeners } from '@angular/core';
import { provideRouter, withNavigationErrorHandler, withRouterConfig } from '@angular/router';
import { Dialogs } from '@/core/dialogs';
import { AppErrorHandler } from '@/core/errors';
import { CredentialsStore, NoConnectionDialog } from '@/core/http';
import { UserCredentialsService } from '@/core/session';
import {
  AbstractConfirmationManager,
  HistoryBaseService,
  SignDocumentService,
  TemplateServiceBase,
  loadDocumentServices,
} from '@/documents/abstract';
import { AppDialogs, NoConnectionNotice } from '@/ui/dialogs';
import { BaseUserService, UserService } from '@/user';
import { explainFailedNavigation } from './failed-navigation';
import { provideIonic } from './ionic';
import { loadRestOfCabinet, provideLater } from './late-services';
import { routes } from './routes';

/** What the layers below ask for by an abstract name, and what the app gives them. */
export const appConfig: ApplicationConfig = {
  providers: [
    provideBrowserGlobalErrorListeners(),
    provideHttpClient(),
    provideIonic(),
    provideRouter(
      routes,
      withNavigationErrorHandler(explainFailedNavigation),
      // Who ends their work by opening a page has done it, also when that page doesn't come.
      withRouterConfig({ resolveNavigationPromiseOnError: true }),
    ),
    { provide: ErrorHandler, useExisting: AppErrorHandler },
    { provide: CredentialsStore, useExisting: UserCredentialsService },
    { provide: BaseUserService, useExisting: UserService },
    { provide: Dialogs, useExisting: AppDialogs },
    { provide: NoConnectionDialog, useExisting: NoConnectionNotice },
    { provide: loadDocumentServices, useValue: loadRestOfCabinet },
    ...provideLater(
      AbstractConfirmationManager,
      HistoryBaseService,
      SignDocumentService,
      TemplateServiceBase,
    ),
  ],
};
