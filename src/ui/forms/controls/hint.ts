import { Component, inject, input } from '@angular/core';
import { ModalService } from '@/ui/dialogs';
import { IconComponent } from '@/ui/kit';

/** The question mark beside a field; it opens the field's explanation. */
@Component({
  selector: 'vn-hint',
  imports: [IconComponent],
  template: `
    @if (hint()) {
      <button type="button" class="hint__icon" aria-label="Подсказка" (click)="showHint()">
        <vn-icon name="question" />
      </button>
    }
  `,
  styles: `
    :host {
      display: contents;
    }
    .hint__icon {
      display: grid;
      flex: none;
      place-items: center;
      width: var(--tap);
      height: var(--tap);
      margin: -14px 0;
      color: var(--accent-ink);
    }
  `,
})
export class HintComponent {
  readonly hint = input<string>();

  private readonly modalService = inject(ModalService);

  protected showHint(): void {
    this.modalService.showHint(this.hint() ?? '');
  }
}
