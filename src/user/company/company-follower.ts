import { DestroyRef, Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/common';
import { NEVER, Observable, filter, fromEvent, map } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { ModalService } from '@/ui/dialogs';
import type { FormManagerBase } from '@/ui/forms/basic';
import { DataService } from '../cache/data-service';
import { UserService } from './user-service';

/**
 * The user acts for one company at a time, everywhere: what they choose in another window or on another device holds
 * here, too.
 */
@Injectable({ providedIn: 'root' })
export class CompanyFollower {
  private readonly navigation = inject(NavController);
  private readonly modalService = inject(ModalService);
  private readonly userService = inject(UserService);
  private readonly dataService = inject(DataService);
  /** Each window of the browser tells the others which company was chosen. */
  private readonly windows = openChannel('company');
  private readonly reasonsToStay = new Set<() => boolean>();

  /** Another window acts for another company by now. */
  readonly onChosenElsewhere: Observable<unknown> = this.windows
    ? fromEvent<MessageEvent>(this.windows, 'message').pipe(
        filter(({ data }) => data !== this.dataService.getPersonalKey()),
      )
    : NEVER;

  constructor() {
    inject(GlobalEventService)
      .onSetCompany()
      .subscribe(() => this.windows?.postMessage(this.dataService.getPersonalKey()));
  }

  /**
   * Asks the bank for which company the user acts, and goes there with them. Delivers once that is known; fails when the
   * bank doesn't say, and ends without a value when the user has to stay. With `isTold` the caller tells the user.
   */
  follow({ isTold = false } = {}): Observable<void> {
    const mustStay = () => !isTold && [...this.reasonsToStay].some((holds) => holds());
    return this.userService.followActiveCompany(mustStay).pipe(
      map((isOther) => {
        if (isOther) {
          this.leaveFormerCompany();
          if (!isTold) {
            this.tellCompany();
          }
        }
      }),
    );
  }

  /**
   * For a page that is being made: as long as it is on top and the user has typed into its form, they aren't taken away
   * when another company is chosen elsewhere. What they typed would be lost.
   */
  keepTyped(findForm: () => FormManagerBase | null | undefined): void {
    const router = inject(Router);
    const { url } = router;
    this.stayWhile(() => {
      const form = findForm();
      return !!form?.Initialized && form.Form.dirty && router.url === url;
    });
  }

  /**
   * As long as this holds, the user isn't taken away when another company is chosen elsewhere. Called in a constructor,
   * it ends with what is being made there.
   */
  stayWhile(holds: () => boolean): void {
    this.reasonsToStay.add(holds);
    inject(DestroyRef).onDestroy(() => this.reasonsToStay.delete(holds));
  }

  /** The open page and its dialogs belong to a company for which the user no longer acts. */
  private leaveFormerCompany(): void {
    this.modalService.closePage();
    void this.navigation.navigateRoot('/cabinet');
  }

  private tellCompany(): void {
    const name = this.userService.ActingCompany?.Name;
    this.modalService.showAttention(`Вы перешли к компании ${name} в другом окне или на другом устройстве.`);
  }
}

/** A browser that may keep nothing for the page refuses this as well: its windows then ask the bank when they are used. */
function openChannel(name: string): BroadcastChannel | undefined {
  try {
    return new BroadcastChannel(name);
  } catch {
    return undefined;
  }
}
