import { Component, inject } from '@angular/core';
import { IonApp } from '@ionic/angular/ion-app';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { openLinksOutside } from './outside-links';
import { StartUp } from './start-up';
import { explainUndrawnPages } from './undrawn-pages';

/** Holds the pages. Dialogs and the PIN lock stand beside it, on top of everything. */
@Component({
  selector: 'app-root',
  imports: [IonApp, IonRouterOutlet],
  template: `<ion-app><ion-router-outlet [swipeGesture]="false" /></ion-app>`,
})
export class AppRootComponent {
  constructor() {
    openLinksOutside();
    explainUndrawnPages();
    inject(StartUp).run();
  }
}
