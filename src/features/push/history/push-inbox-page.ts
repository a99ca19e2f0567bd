import { Component, computed, inject, linkedSignal } from '@angular/core';
import { NavController } from '@ionic/angular/common';
import { Calendar } from '@/core/session';
import { ModalService } from '@/ui/dialogs';
import { IconComponent, LongListComponent, LongListRowDirective } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { CompanyData, PushMessage, PushMessagingService, PushRequestService } from '@/user';
import { PushContainerService } from './push-container-service';
import type { PushFilter } from './push-filter';
import { PushFilterModalComponent } from './push-filter-modal';
import { PushItemComponent } from './push-item';

/** How many notices the page reads, and how many a filter looks through. */
const latestNotices = 10;
const mostNotices = 1000;

/** The user's ten latest notices; with a filter, all that it lets through. */
@Component({
  selector: 'vn-push-inbox-page',
  imports: [
    IconComponent,
    LoadedComponent,
    LongListComponent,
    LongListRowDirective,
    PageComponent,
    PushItemComponent,
  ],
  template: `
    <vn-page title="История уведомлений">
      <button page-menu type="button" class="icon-button" aria-label="Фильтр" (click)="openFilter()">
        <vn-icon name="filter" />
      </button>
      <div class="stack stack_close">
        @if (hiddenCount(); as count) {
          <p class="text-small" role="status">Скрыто фильтром: {{ count }}</p>
        }
        <vn-loaded
          failedTitle="Не удалось загрузить уведомления"
          emptyTitle="Сообщения не найдены"
          emptyIcon="bell"
          [data]="history"
          [isEmpty]="!Pushes().length"
        >
          <vn-long-list class="card" rowHeight="96">
            <push-item
              *longListRow="let notice of Pushes(); key: idOf"
              animate.enter="fade-in"
              [Push]="notice"
              (toActionItem)="open($event)"
            />
          </vn-long-list>
        </vn-loaded>
      </div>
    </vn-page>
  `,
})
export class PushInboxPage {
  private readonly requests = inject(PushRequestService);
  private readonly container = inject(PushContainerService);
  private readonly modalService = inject(ModalService);
  private readonly navigation = inject(NavController);
  /** Absent until the user applies one: older notices show, too. */
  private readonly filter = linkedSignal<Date, PushFilter | undefined>({
    source: inject(Calendar).today,
    computation: (_, former) => former?.value?.keptUpFrom(former.source),
  });

  protected readonly history = new CompanyData({
    params: () => (this.filter() ? mostNotices : latestNotices),
    load: (size) => this.requests.getPushHistory({ size }),
    reloadOn: inject(PushMessagingService).received,
  });
  protected readonly Pushes = computed(() =>
    (this.history.value() ?? []).filter((notice) => this.filter()?.accepts(notice) ?? true),
  );
  protected readonly hiddenCount = computed(() => (this.history.value()?.length ?? 0) - this.Pushes().length);

  protected readonly idOf = ({ id }: PushMessage) => id;

  protected open(notice: PushMessage): void {
    this.container.setCurrentPush(notice);
    void this.navigation.navigateForward(['/cabinet/push/detail', notice.id]);
  }

  protected async openFilter(): Promise<void> {
    const filter = await this.modalService.open(
      PushFilterModalComponent,
      { filter: this.filter() },
      { sheetClass: 'modal-layout_full' },
    );
    if (filter) {
      this.filter.set(filter.isDefault ? undefined : filter);
    }
  }
}
