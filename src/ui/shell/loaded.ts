import { Component, computed, input } from '@angular/core';
import { ErrorModel } from '@/core/http';
import { EmptyListComponent, IconName } from '@/ui/kit';
import { LoadFailureComponent } from './load-failure';
import { RowsSkeletonComponent } from './rows-skeleton';

/** Something that is loaded, such as a `CompanyData`. */
export interface Loadable {
  value(): unknown;
  error(): unknown;
  isLoading(): boolean;
  load(): unknown;
}

/**
 * Shows how a load stands: the wait, the failure with "Повторить", that there is nothing, or what stands inside. When a
 * reload fails, the content stays and says that it is old.
 *
 *     <vn-loaded [data]="cards" failedTitle="Не удалось загрузить карты" emptyTitle="Карт пока нет">
 *       @for (card of cards.value(); track card.Id) { … }
 *     </vn-loaded>
 *
 * Mark what stands there meanwhile, if not grey rows, with `while-loading`, and a text or button below `emptyTitle` with `when-empty`.
 */
@Component({
  selector: 'vn-loaded',
  imports: [EmptyListComponent, LoadFailureComponent, RowsSkeletonComponent],
  template: `
    @if (hasContent()) {
      @if (warning()) {
        <vn-load-failure
          isNotice
          class="notice"
          [title]="warning()"
          [loading]="data().isLoading()"
          (again)="data().load()"
        />
      }
      <ng-content />
    } @else if (data().isLoading()) {
      <ng-content select="[while-loading]"><vn-rows-skeleton /></ng-content>
    } @else if (missing(); as text) {
      <empty-list class="card" icon="warning" [title]="text" />
    } @else if (data().error()) {
      <vn-load-failure [title]="failedTitle()" (again)="data().load()" />
    } @else {
      <empty-list class="card" [icon]="emptyIcon()" [title]="emptyTitle()">
        <ng-content select="[when-empty]" />
      </empty-list>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .notice {
      margin-bottom: var(--s3);
    }
  `,
})
export class LoadedComponent {
  readonly data = input.required<Loadable>();
  readonly failedTitle = input.required<string>();
  readonly emptyTitle = input('Нет данных');
  readonly emptyIcon = input<IconName>('document');
  /** Whether there is nothing to show. Unless it is given: no value, or an empty list. */
  readonly isEmpty = input<boolean>();
  /** Given while only a part has come: it stands above the content, with "Повторить". */
  readonly partialTitle = input('');

  protected readonly warning = computed(() =>
    this.data().error() ? 'Данные не обновились.' : this.partialTitle(),
  );
  /** What there is not: another try doesn't help. */
  protected readonly missing = computed(() => {
    const error = this.data().error();
    return error instanceof ErrorModel && error.IsNotFound ? error.ErrorText || this.failedTitle() : '';
  });
  protected readonly hasContent = computed(() => !(this.isEmpty() ?? isNothing(this.data().value())));
}

function isNothing(value: unknown): boolean {
  return value == null || (Array.isArray(value) && value.length === 0);
}
