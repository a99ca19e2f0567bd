import { computed, signal } from '@angular/core';
import { sortByProps } from '@/core/utilities';
import { MailFilter, passes } from '../lists/mail-filter';
import { toListItem } from './mail-list-item';
import type { MailMessage } from './mail-message';
import type { MessagesType } from './messages-type';

const columns = {
  Date: (letter: MailMessage) => letter.DocDate,
  Caption: (letter: MailMessage) => letter.Caption,
  Status: (letter: MailMessage) => letter.Status?.Status,
};
export type MailSortColumn = keyof typeof columns;

const belongs: Record<MessagesType, (letter: MailMessage) => boolean> = {
  inbox: (letter) => !letter.IsSource,
  outbox: (letter) => letter.IsSource,
  unread: (letter) => letter.ShowUnreadMark,
  drafts: () => true,
};

/** Letters of both directions as a table that is narrowed and sorted by its columns. */
export class MailListModel {
  readonly Type = signal<MessagesType | undefined>(undefined);
  readonly Filter = signal<MailFilter>({ DateRange: null, Search: '' });
  readonly Captions = computed(() => {
    const { column, direction } = this.order();
    return sortByProps(
      this.ofType().filter((letter) => passes(letter, this.Filter())),
      [{ prop: columns[column], direction }],
    ).map(toListItem);
  });
  /** Why nothing shows. */
  readonly Warning = computed(() => {
    if (this.Captions().length) {
      return undefined;
    }
    return this.ofType().length ? 'Сообщения не найдены' : 'Нет сообщений за указанный период';
  });

  private readonly order = signal<{ column: MailSortColumn; direction: 'asc' | 'desc' }>({
    column: 'Date',
    direction: 'desc',
  });
  private readonly ofType = computed(() => {
    const type = this.Type();
    return type ? this.letters().filter(belongs[type]) : this.letters();
  });

  constructor(private readonly letters: () => readonly MailMessage[]) {}

  /** Rising at first; asked again, falling. */
  sortBy(column: MailSortColumn): void {
    this.order.update((order) => ({
      column,
      direction: order.column === column && order.direction === 'asc' ? 'desc' : 'asc',
    }));
  }

  getSortType(column: MailSortColumn): string {
    if (column !== this.order().column) {
      return 'sortingDefault';
    }
    return this.order().direction === 'asc' ? 'sortingDown' : 'sortingUp';
  }
}
