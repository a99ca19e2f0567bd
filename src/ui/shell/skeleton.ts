import { Component, booleanAttribute, computed, inject, input } from '@angular/core';
import { SkeletonService } from '@/core/tasks';

/**
 * Grey shapes in place of a block until its data is there:
 *
 *     <vn-skeleton [loading]="loading()">
 *       <div skeleton-content>…</div>
 *       <div main-content>…</div>
 *     </vn-skeleton>
 */
@Component({
  selector: 'vn-skeleton',
  template: `
    @if (waits()) {
      <div
        class="skeleton-content"
        [class.skeleton-content_animated]="animated()"
        role="status"
        aria-label="Загрузка"
      >
        <ng-content select="[skeleton-content]" />
      </div>
    } @else {
      <div class="skeleton-frame" animate.enter="fade-in-slowly"><ng-content select="[main-content]" /></div>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .skeleton-content_animated {
      animation: pulse 1.6s infinite;
    }
    @keyframes pulse {
      0%,
      100% {
        opacity: 0.4;
      }
      50% {
        opacity: 1;
      }
    }
  `,
})
export class SkeletonComponent {
  readonly loading = input(false, { transform: booleanAttribute });
  readonly animated = input(true, { transform: booleanAttribute });

  private readonly skeletonService = inject(SkeletonService);
  protected readonly waits = computed(() => this.loading() || this.skeletonService.Loading);
}
