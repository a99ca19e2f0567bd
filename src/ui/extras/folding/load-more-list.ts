import { Component, computed, effect, input, linkedSignal, output, untracked } from '@angular/core';
import { Observable } from 'rxjs';
import { UiButtonComponent } from '@/ui/kit';

/** For each state, how many groups show and what the button says. */
const states = {
  ShownSingleGroup: { groups: 1, caption: 'Показать еще', next: 'ShownTwoGroups' },
  ShownTwoGroups: { groups: 2, caption: 'Показать еще', next: 'ShownThreeGroups' },
  ShownThreeGroups: { groups: 3, caption: 'Показать все', next: 'ShownAll' },
  ShownAll: { groups: Infinity, caption: 'Скрыть', next: 'ShownSingleGroup' },
} as const;
type LoadMoreState = keyof typeof states;

export interface LoadMoreOptions {
  /** The size of a group; 10 without it. */
  readonly visibleCount?: number;
  readonly btnCaptions?: Partial<Record<LoadMoreState, string>>;
}

/**
 * The button below a list that is shown in groups. The page draws the items that `onChange` gives it:
 *
 *     <vn-loadmore-list [items]="payees" (onChange)="shown.set($event)">…</vn-loadmore-list>
 */
@Component({
  selector: 'vn-loadmore-list',
  imports: [UiButtonComponent],
  template: `
    <ng-content />
    @if (IsBtnVisible()) {
      <vn-ui-button
        type="link"
        [icon]="IsArrowUp() ? 'up' : 'down'"
        withIcon="right"
        (onClick)="updateState()"
        >{{ BtnCaption() }}</vn-ui-button
      >
    }
  `,
  host: { class: 'stack stack_close' },
})
export class LoadMoreListComponent<Item> {
  /** A new list begins with its first group again. */
  readonly items = input<readonly Item[] | null>();
  /** Later versions of the list, of which as many groups are shown as before. */
  readonly inChange = input<Observable<readonly Item[] | null | undefined>>();
  readonly options = input<LoadMoreOptions | null>();

  /** The items to show now. */
  readonly onChange = output<Item[]>();

  private readonly latest = linkedSignal(this.items);
  private readonly list = computed(() => (Array.isArray(this.latest()) ? this.latest() : undefined));
  private readonly state = linkedSignal({
    source: () => [this.items(), this.options()],
    computation: (): LoadMoreState => 'ShownSingleGroup',
  });
  private readonly groupSize = computed(() => this.options()?.visibleCount || 10);
  private readonly shownCount = computed(() => states[this.state()].groups * this.groupSize());
  private readonly total = computed(() => this.list()?.length ?? 0);

  protected readonly IsBtnVisible = computed(() => this.total() > this.groupSize());
  protected readonly IsArrowUp = computed(() => this.state() === 'ShownAll');
  protected readonly BtnCaption = computed(
    () => this.options()?.btnCaptions?.[this.state()] ?? states[this.state()].caption,
  );

  constructor() {
    effect((onCleanup) => {
      const inChange = this.inChange();
      const changes = untracked(() => inChange?.subscribe((list) => this.latest.set(list)));
      onCleanup(() => changes?.unsubscribe());
    });
    effect(() => {
      const shown = this.list()?.slice(0, this.shownCount());
      if (shown) {
        this.onChange.emit(shown);
      }
    });
  }

  protected updateState(): void {
    const reachesEnd = !this.IsArrowUp() && this.shownCount() + this.groupSize() >= this.total();
    this.state.set(reachesEnd ? 'ShownAll' : states[this.state()].next);
  }
}
