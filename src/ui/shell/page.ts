import { Component, booleanAttribute, input, output } from '@angular/core';
import { PageFixedFooterComponent } from '@/ui/kit';
import { ContentComponent, PageContentComponent } from './content';
import { NavbarComponent } from './navbar';

/**
 * A page: the bar with its title and the way back, and the body. Mark a menu beside the title with `page-menu`, a strip
 * below it with `page-tabs`, and buttons that stay in sight with `page-footer`.
 *
 *     <vn-page title="Карта">
 *       …
 *       <vn-ui-button page-footer (onClick)="block()">Заблокировать</vn-ui-button>
 *     </vn-page>
 */
@Component({
  selector: 'vn-page',
  imports: [ContentComponent, NavbarComponent, PageContentComponent, PageFixedFooterComponent],
  template: `
    <vn-content>
      <page-fixed-footer>
        <ng-container page-fixed-footer-body>
          <vn-navbar
            [title]="title()"
            [showBack]="showBack()"
            [disabledBack]="disabledBack()"
            [urlBack]="urlBack()"
            (afterBack)="afterBack.emit()"
          >
            <ng-content select="[page-menu]" ngProjectAs="[navbar-context-menu]" />
            <ng-content select="[page-tabs]" ngProjectAs="[content]" />
          </vn-navbar>
          <page-content><ng-content /></page-content>
        </ng-container>
        <ng-content select="[page-footer]" ngProjectAs="[page-fixed-footer-footer]" />
      </page-fixed-footer>
    </vn-content>
  `,
  // The title is the bar's, not a tooltip of the whole page.
  host: { '[attr.title]': 'null' },
})
export class PageComponent {
  readonly title = input.required<string>();
  readonly showBack = input(true, { transform: booleanAttribute });
  /** The arrow only reports `afterBack`. */
  readonly disabledBack = input(false, { transform: booleanAttribute });
  /** Where the arrow leads, instead of the page that the user came from. */
  readonly urlBack = input<string>();

  readonly afterBack = output<void>();
}
