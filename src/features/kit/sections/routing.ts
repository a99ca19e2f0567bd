/*
 * Lists the named steps of the breadcrumb trail and offers two links whose pages appear in the
 * outlet below them. The links replace the current history entry, so switching between the pages
 * adds no steps to the browser's history.
 */
import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { RouterLink } from '@angular/router';
import { BreadcrumbsService, RouterOutletAnimationComponent } from '@/ui/extras';
import { Sample, SectionPage } from '@/ui/showcase';

@Component({
  selector: 'vn-routing-section',
  imports: [RouterLink, RouterOutletAnimationComponent, Sample, SectionPage],
  template: `
    <vn-section title="Переходы">
      <vn-sample title="Путь к странице">
        <ol class="card card_pad">
          @for (step of namedSteps(); track $index) {
            <li>
              {{ step.Label }} <span class="text-small">{{ step.Url }}</span>
            </li>
          }
        </ol>
      </vn-sample>
      <vn-sample title="Страницы сменяют друг друга; «Налоги» прокручивают к себе">
        <div class="side-by-side">
          <a class="ui-btn ui-btn-secondary" routerLink="/kit/routing" replaceUrl>Платежи</a>
          <a class="ui-btn ui-btn-secondary" routerLink="/kit/routing/taxes" replaceUrl>Налоги</a>
        </div>
      </vn-sample>
      <router-outlet-animation />
    </vn-section>
  `,
})
export class RoutingSection {
  /**
   * `requireSync` demands a value at the moment of subscription and throws without one; in return
   * `trail()` is never undefined.
   */
  private readonly trail = toSignal(inject(BreadcrumbsService).AllBreadcrumbs, { requireSync: true });
  /**
   * Steps with an empty or absent label are left out of the list.
   */
  protected readonly namedSteps = computed(() => this.trail().filter(({ Label }) => Label));
}
