import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular';

@Component({
  selector: 'vn-start-page',
  imports: [IonContent],
  template: `<ion-content>Vornet</ion-content>`,
})
export class StartPage {}
