import { provideHttpClient } from '@angular/common/http';
import { ApplicationConfig, ErrorHandler, inject, provideBrowserGlobalErrorListeners } from '@angular/core';
import {
  NavigationError,
  RedirectCommand,
  Router,
  provideRouter,
  withNavigationErrorHandler,
} from '@angular/router';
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
import { provideIonic } from './ionic';
import { loadRestOfCabinet, provideLater } from './late-services';
import { routes } from './routes';

/** The router's code for an address without a page. */
const unknownAddress = 4002;

/** What the layers below ask for by an abstract name, and what the app gives them. */
export const appConfig: ApplicationConfig = {
  providers: [
    provideBrowserGlobalErrorListeners(),
    provideHttpClient(),
    provideIonic(),
    provideRouter(routes, withNavigationErrorHandler(explainFailedNavigation)),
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

/**
 * Pages are loaded when they are first opened: in a browser that needs the connection. An address that nothing answers
 * to, as in an old bookmark, leads to the start.
 */
function explainFailedNavigation({ error }: NavigationError): RedirectCommand | void {
  if ((error as { code?: number }).code === unknownAddress) {
    return new RedirectCommand(inject(Router).parseUrl('/'));
  }
  inject(Dialogs).showError('Не удалось открыть страницу. Проверьте подключение и повторите попытку.');
}
