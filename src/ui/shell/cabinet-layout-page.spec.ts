/*
 * Runs the real Ionic outlets and router through one chain of navigations and checks which
 * lifecycle events a tab's page hears. Ionic tells the cabinet page when another page covers it,
 * and the cabinet page passes that on to the tab inside; a switch between tabs Ionic reports by
 * itself. The steps build on one another, so their order matters.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { RouteReuseStrategy, Router, provideRouter } from '@angular/router';
import { IonApp, IonRouterOutlet, IonicRouteStrategy, provideIonicAngular } from '@ionic/angular';
import { CabinetLayoutPage } from './cabinet-layout-page';

/**
 * Shared by the module because the router, not the test, creates TabPage.
 */
let heard: string[] = [];

@Component({ selector: 'vn-tab-page', template: '' })
class TabPage {
  /**
   * Heard once in the whole chain: a second "created" would mean that the tab's page was thrown
   * away and built anew.
   */
  constructor() {
    heard.push('created');
  }

  ionViewWillEnter(): void {
    heard.push('will enter');
  }

  ionViewDidEnter(): void {
    heard.push('did enter');
  }

  ionViewWillLeave(): void {
    heard.push('will leave');
  }

  ionViewDidLeave(): void {
    heard.push('did leave');
  }
}

/**
 * Serves both as another tab and as the covering page; it has no hooks, so it adds nothing to the
 * list.
 */
@Component({ selector: 'vn-other-page', template: '' })
class OtherPage {}

@Component({
  selector: 'vn-app',
  imports: [IonApp, IonRouterOutlet],
  template: '<ion-app><ion-router-outlet /></ion-app>',
})
class App {}

it('keeps the page of a tab under the page that covers it, and tells it when it is seen', async () => {
  const tabs = [
    { path: 'main', component: TabPage },
    { path: 'other', component: OtherPage },
  ];
  TestBed.configureTestingModule({
    providers: [
      provideIonicAngular({ mode: 'md', animated: false }),
      { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
      provideRouter([
        { path: 'cabinet', component: CabinetLayoutPage, children: tabs },
        { path: 'account', component: OtherPage },
      ]),
    ],
  });
  document.body.append(TestBed.createComponent(App).nativeElement);

  // Empties the list first, so each step sees just its own events, and then waits, as they may
  // come after the navigation resolves.
  const hearAfter = async (url: string, expected: string[]) => {
    heard = [];
    await TestBed.inject(Router).navigateByUrl(url);
    await vi.waitFor(() => expect(heard).toEqual(expected));
  };
  await hearAfter('/cabinet/main', ['created', 'will enter', 'did enter']);
  await hearAfter('/account', ['will leave', 'did leave']);
  await hearAfter('/cabinet/main', ['will enter', 'did enter']);
  // The cabinet page forgot the covered element on its last entry, so it adds no second copy of
  // these events.
  await hearAfter('/cabinet/other', ['will leave', 'did leave']);
  await hearAfter('/cabinet/main', ['will enter', 'did enter']);
});
