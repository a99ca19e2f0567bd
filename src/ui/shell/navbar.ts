import { Component, DestroyRef, booleanAttribute, inject, input, output } from '@angular/core';
import { Router } from '@angular/router';
import { RoutingStateService } from '@/core/navigation';
import { IconComponent, LongTitleComponent } from '@/ui/kit';

/**
 * The bar at the top of a page: the way back and the title, then what the page marks with `navbar-context-menu`, and
 * below them what it marks with `content`, such as a strip of tabs. It gets lower as the page scrolls.
 */
@Component({
  selector: 'vn-navbar',
  imports: [IconComponent, LongTitleComponent],
  templateUrl: './navbar.html',
  styleUrl: './navbar.css',
})
export class NavbarComponent {
  readonly title = input('');
  readonly showBack = input(true, { transform: booleanAttribute });
  /** The arrow only reports `afterBack`. */
  readonly disabledBack = input(false, { transform: booleanAttribute });
  /** Where the arrow leads, instead of the page that the user came from. */
  readonly urlBack = input<string>();
  /** The steps within this page are not remembered: the arrow leaves it for the page that the user came from. */
  readonly stopRoutingState = input(false, { transform: booleanAttribute });

  readonly afterBack = output<void>();

  private readonly router = inject(Router);
  private readonly routingState = inject(RoutingStateService);
  private readonly arrival = setTimeout(() => {
    if (this.stopRoutingState()) {
      this.routingState.StopRoutingState = true;
    }
  }, 300);

  constructor() {
    inject(DestroyRef).onDestroy(() => {
      if (this.stopRoutingState()) {
        this.remember();
      }
    });
  }

  toBack(): void {
    const url = this.urlBack();
    if (!this.disabledBack()) {
      if (url) {
        void this.router.navigateByUrl(url);
      } else {
        void this.routingState.toBack();
      }
    }
    this.remember();
    this.afterBack.emit();
  }

  /** From here on the history is kept as usual. */
  private remember(): void {
    clearTimeout(this.arrival);
    this.routingState.StopRoutingState = false;
    this.routingState.RoutingUrlBack = undefined;
  }
}
