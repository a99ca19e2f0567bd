import { Component } from '@angular/core';

/** A block of a page with room around its content; the attributes named in its styles change it. */
@Component({
  selector: 'vn-page-content, [vn-page-content]',
  template: `<ng-content />`,
  styles: `
    :host {
      display: block;
      padding: var(--s4);
    }
    :host([full-height]) {
      height: 100%;
    }
    :host([data-without-padding-top]) {
      padding-top: 0;
    }
    :host([data-without-padding-bottom]) {
      padding-bottom: 0;
    }
    :host([data-full]) {
      padding-inline: 0;
    }
    :host([alternative-bg]) {
      background: var(--card);
    }
  `,
})
export class VnPageContentComponent {}
