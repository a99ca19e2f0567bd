import { Component, computed, output, signal, viewChild } from '@angular/core';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IconComponent, SpinnerComponent } from '@/ui/kit';

/** From so many px on the arrow is fully seen. */
const opaqueOffset = 45;

/** In a `vn-content`: asks for the page's data anew when the user pulls it down, and turns until `complete()`. */
@Component({
  selector: 'vn-pull-refresher',
  imports: [IconComponent, IonRefresher, SpinnerComponent],
  template: `
    <ion-refresher
      slot="fixed"
      [pullFactor]="0.2"
      [pullMin]="pullMin"
      [pullMax]="80"
      (ionPull)="followPull()"
      (ionRefresh)="beginRefresh()"
    >
      @if (isRefreshing()) {
        <span class="disc is-active"><vn-spinner /></span>
      } @else {
        <span class="disc" [style]="arrowStyle()"><vn-icon name="down" /></span>
      }
    </ion-refresher>
  `,
  styleUrl: './pull-refresher.css',
  host: { slot: 'fixed' },
})
export class PullRefresherComponent {
  /** Reload now, and call `complete()` when that has ended, well or not. */
  readonly onRefresh = output<void>();

  protected readonly pullMin = 40;
  protected readonly isRefreshing = signal(false);
  private readonly offset = signal(0);
  protected readonly arrowStyle = computed(() => pullingArrowStyle(this.offset()));

  private readonly refresher = viewChild.required(IonRefresher);

  complete(): void {
    this.isRefreshing.set(false);
    this.offset.set(0);
    void this.refresher().complete();
  }

  protected async followPull(): Promise<void> {
    this.offset.set((await this.refresher().getProgress()) * this.pullMin);
  }

  protected beginRefresh(): void {
    this.isRefreshing.set(true);
    this.onRefresh.emit();
  }
}

/** The arrow comes down with the page, turns, and shows more and more. */
export function pullingArrowStyle(offset: number): { transform: string; opacity: number } {
  return {
    transform: `translateY(${offset}px) rotate(${2 * offset}deg)`,
    opacity: Math.min(1, offset / opaqueOffset),
  };
}
