import { Component, computed, inject } from '@angular/core';
import { RouterLink } from '@angular/router';
import { NavController } from '@ionic/angular/common';
import { Subject, filter, map, merge, switchMap, tap } from 'rxjs';
import { RoutingStateService, routeParameters } from '@/core/navigation';
import { Calendar } from '@/core/session';
import { sortByProps } from '@/core/utilities';
import { ModalService } from '@/ui/dialogs';
import { IconComponent, LongListComponent, LongListRowDirective, UiButtonComponent } from '@/ui/kit';
import { LoadFailureComponent, LoadedComponent, PageComponent } from '@/ui/shell';
import { CompanyData } from '@/user';
import { MailService } from '../mail-service';
import type { MailMessage } from '../models/mail-message';
import { MessagesType, toMessagesType } from '../models/messages-type';
import { loadLetters } from './load-letters';
import { MailFilter, MailFilterService, getDefaultFilter, isDefaultFilter, passes } from './mail-filter';
import { MailFilterModalComponent } from './mail-filter-modal';
import { MailItemComponent } from './mail-item';

/** "Сообщения": one list of letters under the tabs of all three. */
@Component({
  selector: 'vn-mail-list-page',
  imports: [
    IconComponent,
    LoadFailureComponent,
    LoadedComponent,
    LongListComponent,
    LongListRowDirective,
    MailItemComponent,
    PageComponent,
    RouterLink,
    UiButtonComponent,
  ],
  templateUrl: './mail-list-page.html',
  styleUrl: './mail-list-page.css',
})
export class MailListPage {
  private readonly mailService = inject(MailService);
  private readonly modalService = inject(ModalService);
  private readonly navigation = inject(NavController);
  private readonly routingState = inject(RoutingStateService);
  private readonly applied = inject(MailFilterService).applied;
  private readonly calendar = inject(Calendar);
  private readonly returns = new Subject<void>();
  private isCovered = false;

  protected readonly tabs: readonly { type: MessagesType; title: string }[] = [
    { type: 'inbox', title: 'Входящие' },
    { type: 'outbox', title: 'Исходящие' },
    { type: 'drafts', title: 'Черновики' },
  ];
  protected readonly type = toMessagesType(routeParameters().params['type']);
  protected readonly filter = computed<MailFilter>(
    () => this.applied() ?? this.calendar.fromToday(getDefaultFilter),
  );
  protected readonly isFiltered = computed(() => !isDefaultFilter(this.filter()));
  protected readonly data = new CompanyData({
    params: this.filter,
    load: ({ DateRange }) =>
      this.mailService.getUnreadMessages().pipe(
        // At once: until the letters are there, the user may have read one.
        tap((counters) => this.mailService.OnChangeUnread.next(counters)),
        switchMap((counters) =>
          loadLetters(this.mailService, this.type, DateRange ?? getDefaultFilter().DateRange, counters).pipe(
            map((letters) => ({ letters, counters })),
          ),
        ),
      ),
    reloadOn: merge(this.returns, this.mailService.onMailListChange().pipe(filter(() => !this.isCovered))),
  });
  protected readonly letters = computed(() => {
    const shown = this.data.value()?.letters.filter((letter) => passes(letter, this.filter())) ?? [];
    return sortByProps(shown, [
      { prop: 'DocDate', direction: 'desc' },
      { prop: 'CreateStamp', direction: 'desc' },
    ]);
  });

  ionViewWillEnter(): void {
    if (this.isCovered) {
      this.returns.next();
    }
    this.isCovered = false;
  }

  ionViewDidLeave(): void {
    this.isCovered = true;
  }

  protected readonly idOf = ({ Id }: MailMessage) => Id;

  /** A draft opens in its form. */
  protected addressOf({ Id = '', IsDraft }: MailMessage): string[] {
    return ['/cabinet/mail', this.type, Id, ...(IsDraft ? ['update'] : [])];
  }

  /** Tabs take each other's place, so that back leads out of the mail. */
  protected openTab(type: MessagesType): void {
    if (type !== this.type) {
      void this.routingState.replaceWith(`/cabinet/mail/list/${type}`, { animated: false });
    }
  }

  protected async changeFilter(): Promise<void> {
    const chosen = await this.modalService.open(
      MailFilterModalComponent,
      { filter: this.type === 'unread' ? { ...this.filter(), DateRange: null } : this.filter() },
      { sheetClass: 'modal-layout_full' },
    );
    if (chosen) {
      this.applied.set({ ...chosen, DateRange: chosen.DateRange ?? this.filter().DateRange });
    }
  }

  protected write(): void {
    void this.navigation.navigateForward(`/cabinet/mail/${this.type}/create`);
  }
}
