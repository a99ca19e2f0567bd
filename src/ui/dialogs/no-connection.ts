import { Component, Injectable, computed, inject, signal } from '@angular/core';
import { Observable, Subject, merge, take, takeUntil } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { NoConnectionDialog } from '@/core/http';
import { IconComponent, UiButtonComponent } from '@/ui/kit';
import { ConnectionLayer } from './screen-layer';

/** Fills the screen until the connection is back or the user gives the waiting requests up. */
@Component({
  selector: 'vn-no-connection',
  imports: [IconComponent, UiButtonComponent],
  templateUrl: './no-connection.html',
  styleUrl: './no-connection.css',
  host: { role: 'dialog', 'aria-modal': 'true', 'aria-labelledby': 'no-connection' },
})
export class NoConnectionModalComponent {
  readonly Loading = signal(false);
  readonly TryRepeat = new Subject<void>();
  readonly OnClose = new Subject<void>();
}

/** Shows `NoConnectionModalComponent` for the requests that wait. */
@Injectable({ providedIn: 'root' })
export class NoConnectionNotice extends NoConnectionDialog {
  private readonly layer = inject(ConnectionLayer);
  private readonly events = inject(GlobalEventService);
  private readonly notice = signal<NoConnectionModalComponent | undefined>(undefined);

  /** The notice is open, seen or under the lock, and nobody tries again at the moment. */
  readonly isWaiting = computed(() => this.notice()?.Loading() === false);

  /** Does what the notice's button does. */
  tryAgain(): void {
    this.notice()?.TryRepeat.next();
  }

  open(retry: () => Observable<unknown>): Observable<void> {
    const closed = new Subject<void>();
    const close = () => {
      this.layer.hide();
      this.notice.set(undefined);
      closed.next();
      closed.complete();
    };
    const notice = this.layer.show(NoConnectionModalComponent);
    this.notice.set(notice);
    // The requests of a user who has logged out don't wait any longer.
    merge(notice.OnClose, this.events.onUnauthorize()).pipe(takeUntil(closed)).subscribe(close);
    notice.TryRepeat.subscribe(() => {
      notice.Loading.set(true);
      retry()
        .pipe(take(1), takeUntil(closed))
        .subscribe({ next: close, error: () => notice.Loading.set(false) });
    });
    return closed;
  }
}
