import { Component, booleanAttribute, computed, input, output, signal } from '@angular/core';
import { IconComponent } from '../icons/icon';
import { IconName } from '../icons/icons';

const alertIcons: Readonly<Record<string, IconName | undefined>> = {
  error: 'warning',
  success: 'success',
  attention: 'warning',
  loading: 'loading',
};

/**
 * A notice among a page's content; its text is what stands inside. Mark a title with `alert-header` and something
 * beside the text with `alert-aside`.
 */
@Component({
  selector: 'vn-alert, vn-notification-alert',
  imports: [IconComponent],
  templateUrl: './alert.html',
  styleUrl: './alert.css',
})
export class AlertComponent {
  /** "error", "success", "attention", "loading"; any other kind looks neutral. */
  readonly type = input<string | null>();
  readonly withIcon = input(false, { transform: booleanAttribute });
  /** Another icon than the kind's own. */
  readonly icon = input<IconName>();
  /** The stronger look, for what keeps the user from working. */
  readonly inversion = input(false, { transform: booleanAttribute });
  readonly withClose = input(false, { transform: booleanAttribute });

  /** The user closed it; it doesn't come back. */
  readonly closeAlert = output<true>();

  protected readonly closed = signal(false);
  protected readonly shownIcon = computed(() => this.icon() ?? alertIcons[this.type() ?? ''] ?? 'info');

  hideAlert(): void {
    this.closed.set(true);
    this.closeAlert.emit(true);
  }
}
