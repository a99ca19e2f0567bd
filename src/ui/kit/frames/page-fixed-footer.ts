import { Component } from '@angular/core';

/** A page whose buttons, marked `page-fixed-footer-footer`, stay in sight while the rest scrolls. */
@Component({
  selector: 'page-fixed-footer',
  template: `
    <div class="body"><ng-content select="[page-fixed-footer-body]" /></div>
    <div class="footer stack stack_close"><ng-content select="[page-fixed-footer-footer]" /></div>
  `,
  styles: `
    :host {
      display: flex;
      flex: 1 0 auto;
      flex-direction: column;
    }
    .body {
      display: flex;
      flex: 1;
      flex-direction: column;
      padding-bottom: 20px;
    }
    .footer {
      position: sticky;
      bottom: 0;
      z-index: 1;
      padding: var(--s3) var(--s4) max(var(--s4), var(--ion-safe-area-bottom));
      border-top: 1px solid var(--line);
      background: var(--card);
    }
    /* An open keyboard, a phone on its side or very large type leave no room for both: the buttons follow the form. */
    @media (max-height: 540px), (max-height: 30rem) {
      .footer {
        position: static;
      }
    }
    /* Without buttons of its own, the page ends above the phone's. */
    .footer:empty {
      position: static;
      padding: 0 0 var(--ion-safe-area-bottom);
      border: 0;
      background: none;
    }
  `,
})
export class PageFixedFooterComponent {}
