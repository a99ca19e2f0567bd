import { Component, computed, inject } from '@angular/core';
import { RouterLink } from '@angular/router';
import { Observable, debounceTime, map, of, startWith, switchMap } from 'rxjs';
import { NotificationComponent } from '@/ui/kit';
import { CompanyData } from '@/user';
import { MailService } from './mail-service';
import type { MailCounters } from './models/mail-counters';

/** The way to the mail, with the number of unread letters. */
@Component({
  selector: 'mail-notification',
  imports: [NotificationComponent, RouterLink],
  template: `<a routerLink="/cabinet/mail" [attr.aria-label]="label()"
    ><vn-notification [Count]="count()"
  /></a>`,
  styles: `
    a {
      display: flex;
      color: var(--on-dark);
    }
  `,
})
export class MailNotificationComponent {
  private readonly mailService = inject(MailService);
  private readonly counters = new CompanyData({
    load: (): Observable<MailCounters> =>
      this.mailService.OnChangeUnread.pipe(
        startWith(undefined),
        switchMap((known) => (known ? of(known) : this.mailService.getUnreadMessages())),
        // What the bank can't tell now hasn't become none.
        map((counters) => (counters.HasFailed && this.counters.value()) || counters),
      ),
    // What the user looks at comes first.
    reloadOn: this.mailService.onMailListChange().pipe(debounceTime(1000)),
  });

  protected readonly count = computed(() => this.counters.value()?.Count ?? 0);
  protected readonly label = computed(() =>
    this.count() ? `Сообщения, непрочитанных: ${this.count()}` : 'Сообщения',
  );
}
