import { Component, booleanAttribute, computed, inject, input, output, untracked } from '@angular/core';
import { GlobalEventService } from '@/core/events';
import { LoginRefusal } from '@/core/http';
import { AlertComponent, EmptyListComponent, UiButtonComponent } from '@/ui/kit';
import { TapGuardDirective } from '../dialogs/tap-guard';

/**
 * Says what couldn't be loaded, and offers another try. When the bank refuses the user's login no try helps: then it says
 * so, and leads to a new login.
 */
@Component({
  selector: 'vn-load-failure',
  imports: [AlertComponent, EmptyListComponent, TapGuardDirective, UiButtonComponent],
  template: `
    @let reason = refusal();
    @if (isNotice()) {
      <vn-alert type="attention" withIcon>
        {{ reason || title() }}
        <vn-ui-button
          alert-aside
          type="link"
          width-auto
          no-padding
          [vnTapGuard]="reason"
          [loading]="loading()"
          (onClick)="goOn()"
        >
          {{ reason ? 'Войти снова' : 'Повторить' }}
        </vn-ui-button>
      </vn-alert>
    } @else {
      <empty-list class="card" icon="warning" [title]="reason || title()">
        @if (!reason) {
          <ng-content />
        }
        <vn-ui-button type="link" [vnTapGuard]="reason" [loading]="loading()" (onClick)="goOn()">
          {{ reason ? 'Войти снова' : 'Повторить' }}
        </vn-ui-button>
      </empty-list>
    }
  `,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class LoadFailureComponent {
  readonly title = input.required<string>();
  /** Some content is there, and this stands above it. */
  readonly isNotice = input(false, { transform: booleanAttribute });
  readonly loading = input(false);

  readonly again = output();

  /** As it was when the load ended: other requests don't change the button under the user's finger. */
  protected readonly refusal = computed(() => {
    this.loading();
    return untracked(this.loginRefusal.reason);
  });

  private readonly loginRefusal = inject(LoginRefusal);
  private readonly events = inject(GlobalEventService);

  protected goOn(): void {
    if (this.refusal()) {
      this.events.unauthorizationEvent();
    } else {
      this.again.emit();
    }
  }
}
