import { Injectable } from '@angular/core';
import { Subject } from 'rxjs';

/** What the parts of a layout with a menu and a fixed header tell each other. */
@Injectable({ providedIn: 'root' })
export class CabinetLayoutService {
  /** How much of the top of a page the header covers, in px. */
  HeaderHeight?: number;

  readonly toggleMenuEvent = new Subject<boolean>();
  /** The wishes that come from outside the layout. */
  readonly toggleMenuEventExternal = new Subject<boolean>();
  readonly resizeMenuEventExternal = new Subject<boolean>();
  readonly MovedMenuEvent = new Subject<void>();
  /** Asks the layout to scroll to this offset. */
  readonly OnScrollTo = new Subject<number>();

  toggleMenu(isShown: boolean): void {
    this.toggleMenuEvent.next(isShown);
  }

  toggleMenuExternal(isShown: boolean): void {
    this.toggleMenuEventExternal.next(isShown);
  }

  resizeMenuExternal(isWide: boolean): void {
    this.resizeMenuEventExternal.next(isWide);
  }
}
