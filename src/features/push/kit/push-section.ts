import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { UiButtonComponent } from '@/ui/kit';
import { LoadedComponent } from '@/ui/shell';
import { Sample, SectionPage } from '@/ui/showcase';
import { CompanyData } from '@/user';
import { PushUnreadContainer } from '../unread/push-unread-container';
import { PushUnreadService } from '../unread/push-unread-service';

/** The counter of unread notices, which no page shows. */
@Component({
  selector: 'vn-push-section',
  imports: [LoadedComponent, Sample, SectionPage, UiButtonComponent],
  template: `
    <vn-section title="Push-уведомления">
      <vn-sample title="Счётчик">
        <vn-loaded
          failedTitle="Не удалось загрузить уведомления"
          [data]="fromBank"
          [isEmpty]="!fromBank.value()"
        >
          <p role="status">Непрочитанных: {{ unread.count() }}</p>
          @for (notice of unread.notices(); track notice.id) {
            <vn-ui-button type="link" icon="close" (onClick)="unread.remove(notice)">{{
              notice.title
            }}</vn-ui-button>
          }
        </vn-loaded>
      </vn-sample>
    </vn-section>
  `,
})
export class PushSection {
  private readonly unreadService = inject(PushUnreadService);

  protected readonly unread = inject(PushUnreadContainer);
  protected readonly fromBank = new CompanyData({ load: () => this.unreadService.getUnreadPush() });

  constructor() {
    this.unreadService.followNotices().pipe(takeUntilDestroyed()).subscribe();
  }
}
