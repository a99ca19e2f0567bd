import { Component, ElementRef, afterRenderEffect, computed, inject, input } from '@angular/core';
import { AlertComponent } from '@/ui/kit';
import { describeAttempts } from './describe-attempts';
import { SecurityFormBase } from './security-forms';

/** Why the last code wasn't taken, and how many tries are left. */
@Component({
  selector: 'vn-code-notice',
  imports: [AlertComponent],
  template: `
    @if (notice(); as notice) {
      <vn-alert [type]="notice.LeftAttempts === 1 ? 'error' : 'attention'" withIcon role="alert">
        <p>{{ notice.ErrorText }}</p>
        <p>{{ attempts() }}</p>
      </vn-alert>
    }
  `,
})
export class CodeNoticeComponent {
  readonly form = input.required<SecurityFormBase>();

  protected readonly notice = computed(() => {
    const notice = this.form().notice();
    return notice?.ErrorText ? notice : undefined;
  });
  protected readonly attempts = computed(() => describeAttempts(this.notice()?.LeftAttempts ?? 0));

  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    // In large type, or above the keyboard, it would come below the edge.
    afterRenderEffect(() => this.notice() && this.element.scrollIntoView({ block: 'nearest' }));
  }
}
