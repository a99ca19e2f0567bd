import { Injectable, Injector, inject } from '@angular/core';
import { NavigationEnd, NavigationError, NavigationStart, Router } from '@angular/router';
import { NavController } from '@ionic/angular/common';
import { filter, first } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { requestService } from '@/core/http';
import { trace } from '@/core/logging';
import { GoBackService, RoutingStateService } from '@/core/navigation';
import { AppService, UserCredentialsService } from '@/core/session';
import { applySettings } from '@/core/settings';
import { forgetLoginTraces } from '@/core/storage';
import { CheckUpdateService } from '@/features/login/check-update-service';
import { PinLock } from '@/features/login/pin/pin-lock';
import { Phone } from '@/platform';
import { ModalService } from '@/ui/dialogs';
import { PageFocus } from '@/ui/shell';
import { PushLogicService } from '@/user';
import { followSessionTime } from './follow-session-time';
import { ServerSettings } from './server-settings';

/** What happens when the app opens, from the first line to the last. The first page is chosen by the routes. */
@Injectable({ providedIn: 'root' })
export class StartUp {
  private readonly injector = inject(Injector);
  private readonly phone = inject(Phone);
  private readonly router = inject(Router);
  private readonly routingState = inject(RoutingStateService);
  private readonly goBackService = inject(GoBackService);
  private readonly globalEventService = inject(GlobalEventService);
  private readonly requestService = inject(requestService);
  private readonly modalService = inject(ModalService);
  private readonly navigation = inject(NavController);
  private readonly pageFocus = inject(PageFocus);
  private readonly appService = inject(AppService);
  private readonly credentials = inject(UserCredentialsService);
  private readonly pinLock = inject(PinLock);
  private readonly pushLogic = inject(PushLogicService);
  private readonly serverSettings = inject(ServerSettings);
  private readonly checkUpdateService = inject(CheckUpdateService);

  run(): void {
    this.phone.splashScreen.show();
    this.router.events
      .pipe(first((event) => event instanceof NavigationEnd || event instanceof NavigationError))
      .subscribe(() => this.phone.splashScreen.hide());
    this.phone.statusBar.setColor('#333E48');
    this.phone.webCache.clear().then(
      () => trace('очистка кеша выполнена'),
      (error: unknown) => console.error('очистка кеша ', error),
    );
    void this.phone.files.clear();
    // Whoever enters hears of a key store that fails.
    this.credentials.forgetWithoutPin().subscribe({ error: () => undefined });

    this.routingState.loadRouting();
    this.pageFocus.start();
    this.phone.application.back.subscribe(() => this.goBackService.goBack());
    // The browser's own buttons reach past a dialog, which the phone's button would have closed.
    this.router.events
      .pipe(filter((event) => event instanceof NavigationStart && event.navigationTrigger === 'popstate'))
      .subscribe(() => this.modalService.closePage());
    this.globalEventService.onUnauthorize().subscribe(() => this.leaveCabinet());
    this.globalEventService.onEndSession().subscribe(() => this.requestService.unsub());
    this.pinLock.start();
    followSessionTime(this.injector);
    this.pushLogic.followUser();

    if (this.phone.system === 'web') {
      applySettings(throughOwnServer);
    }
    this.serverSettings.load().subscribe(() => this.checkUpdateService.checkAndShowUrl());
  }

  /** Nothing of the user who was logged in stays: no request, no dialog, no file, no consent. */
  private leaveCabinet(): void {
    this.modalService.closeEverything();
    // What is dropped may have been done, and whoever knows of it says so now.
    this.requestService.unsub();
    void this.phone.files.clear();
    void this.phone.cacheFolders?.clear();
    forgetLoginTraces();
    this.appService.deleteKeyTouchId();
    void this.navigation.navigateRoot('/account');
  }
}

/** A web page may ask only its own server, which hands these requests on. */
const throughOwnServer = {
  settingsEndpoint: '/settings',
  contragentRating: { endpoints: { getContragentRating: 'moedelo-api/office/api/v1/contragent' } },
  banner: { endpoints: { getCrmBanners: '/crm-api/crmCallback/ajax/' } },
};
