import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';

/** The dark ground of the pages before the cabinet, with their content in the middle. */
@Component({
  selector: 'vn-entry',
  imports: [IonContent],
  template: `
    <ion-content>
      <div class="middle"><ng-content /></div>
    </ion-content>
  `,
  styles: `
    :host {
      position: absolute;
      inset: 0;
      display: flex;
    }
    ion-content {
      --background: var(--dark);
    }
    .middle {
      display: flex;
      flex-direction: column;
      justify-content: center;
      gap: var(--s4);
      min-height: 100%;
      padding: calc(var(--s5) + env(safe-area-inset-top)) var(--s5)
        calc(var(--s5) + env(safe-area-inset-bottom));
      color: var(--on-dark);
    }
  `,
})
export class EntryComponent {}
