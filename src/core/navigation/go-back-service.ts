import { Injectable, Injector, inject } from '@angular/core';
import { Router } from '@angular/router';
import { Dialogs } from '@/core/dialogs';
import { Phone } from '@/platform';
import { RoutingStateService } from './routing-state-service';

/** What the phone's back button does. */
@Injectable({ providedIn: 'root' })
export class GoBackService {
  private readonly router = inject(Router);
  private readonly routingState = inject(RoutingStateService);
  private readonly phone = inject(Phone);
  /** Every dialog knows this service, so the dialogs are asked for only when back is pressed. */
  private readonly injector = inject(Injector);
  private readonly locks = new Set<object>();

  get disableGoingBackStatus(): boolean {
    return this.locks.size > 0;
  }

  /** Neither pages nor dialogs can be left until the returned function is called, at the latest when the caller goes. */
  disableGoingBack(): () => void {
    const lock = {};
    this.locks.add(lock);
    return () => void this.locks.delete(lock);
  }

  /** Closes the topmost dialog, else goes to the previous page, else leaves the app. */
  goBack(): void {
    const dialogs = this.injector.get(Dialogs);
    if (this.disableGoingBackStatus || dialogs.goBack()) {
      return;
    }
    if (/^\/(account|pincode)\/login/.test(this.router.url)) {
      this.phone.application.exit();
      return;
    }
    const history = this.routingState.getHistory();
    const current = history.at(-1);
    const previous = history.at(-2);
    if (!current) {
      return;
    }
    if (segments(current).at(-1) !== 'main' && previous && segments(previous).includes('cabinet')) {
      void this.routingState.toBack();
    } else {
      dialogs.askToExit().subscribe(() => this.phone.application.exit());
    }
  }
}

function segments(url: string): string[] {
  return url.split(/[?#]/)[0].split('/').filter(Boolean);
}
