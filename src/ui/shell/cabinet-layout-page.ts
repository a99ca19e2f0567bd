import { Component, DestroyRef, inject, viewChild } from '@angular/core';
import { ViewDidEnter, ViewDidLeave, ViewWillEnter, ViewWillLeave } from '@ionic/angular/common';
import { IonTabBar } from '@ionic/angular/ion-tab-bar';
import { IonTabButton } from '@ionic/angular/ion-tab-button';
import { IonTabs } from '@ionic/angular/ion-tabs';
import { RoutingStateService } from '@/core/navigation';
import { SessionLock } from '@/core/session';
import { SkeletonService } from '@/core/tasks';
import { Phone } from '@/platform';
import { IconComponent, IconName } from '@/ui/kit';

type PageEvents = ViewWillEnter & ViewDidEnter & ViewWillLeave & ViewDidLeave;

/** The cabinet's four tabs. All other pages of the cabinet lie over them and leave them as they are. */
@Component({
  selector: 'vn-cabinet-layout-page',
  imports: [IconComponent, IonTabBar, IonTabButton, IonTabs],
  templateUrl: './cabinet-layout-page.html',
  styleUrl: './cabinet-layout-page.css',
})
export class CabinetLayoutPage implements PageEvents {
  protected readonly tabs: readonly { path: string; title: string; icon: IconName }[] = [
    { path: 'main', title: 'Главная', icon: 'home' },
    { path: 'payments', title: 'Платежи', icon: 'payment' },
    { path: 'documents', title: 'История', icon: 'history' },
    { path: 'other', title: 'Другое', icon: 'more' },
  ];

  private readonly ionTabs = viewChild.required(IonTabs);
  /** The page that was covered: when another one is shown instead of it, Ionic tells both by itself. */
  private covered?: HTMLElement;

  constructor() {
    const routingState = inject(RoutingStateService);
    routingState.MainUrl = '/cabinet/main';
    routingState.UrlsOffBack = ['/cabinet/main'];
    routingState.UrlsToMain = ['/cabinet/payments', '/cabinet/documents', '/cabinet/other'];

    const skeletonService = inject(SkeletonService);
    skeletonService.OnInit.next(true);
    if (inject(Phone).system !== 'web') {
      // A browser's own forward button puts another page of the cabinet in place of this one.
      const sessionLock = inject(SessionLock);
      inject(DestroyRef).onDestroy(() => {
        if (!sessionLock.isUnlocked()) {
          skeletonService.OnInit.next(false);
        }
      });
    }
  }

  // Ionic tells only this page when something covers it: the page in the tab hears it from here.

  ionViewWillLeave(): void {
    this.covered = this.shownPage;
    this.tell('ionViewWillLeave');
  }

  ionViewDidLeave(): void {
    this.tell('ionViewDidLeave');
  }

  ionViewWillEnter(): void {
    this.tell('ionViewWillEnter');
  }

  ionViewDidEnter(): void {
    this.tell('ionViewDidEnter');
    this.covered = undefined;
  }

  private get shownPage(): HTMLElement | undefined {
    const { outlet } = this.ionTabs();
    return outlet.getLastRouteView(outlet.getActiveStackId())?.element;
  }

  private tell(event: keyof PageEvents): void {
    if (this.covered === this.shownPage) {
      this.covered?.dispatchEvent(new CustomEvent(event));
    }
  }
}
