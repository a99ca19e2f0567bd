import { Component, booleanAttribute, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';

/**
 * The frame of every page. It scrolls what it holds below a dark head:
 *
 *     <vn-content>
 *       <vn-navbar title="Реквизиты" />
 *       <page-content>…</page-content>
 *     </vn-content>
 *
 * An `<ion-refresher slot="fixed">` in it reads the page anew when the user pulls it down.
 */
@Component({
  selector: 'vn-content',
  imports: [IonContent],
  template: `
    <ion-content>
      <ng-content select="ion-refresher, vn-pull-refresher" />
      @if (!hideBg()) {
        <div class="head"></div>
      }
      <div class="content"><ng-content /></div>
    </ion-content>
  `,
  styleUrl: './content.css',
})
export class ContentComponent {
  /** Leaves out the dark ground that reaches from the bar behind the top of the page. */
  readonly hideBg = input(false, { transform: booleanAttribute });
}

/** The light body of a page, below the bar. */
@Component({
  selector: 'page-content, [page-content]',
  template: `<ng-content />`,
  styles: `
    :host {
      position: relative;
      display: block;
      flex: 1 0 auto;
      padding: var(--s4);
      background: var(--ground);
    }
  `,
})
export class PageContentComponent {}
