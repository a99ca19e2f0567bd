import { Component, computed, input } from '@angular/core';

/** One dot for each digit of a PIN, filled as the digits are typed. */
@Component({
  selector: 'vn-code-dots',
  template: `
    @for (filled of dots(); track $index) {
      <span class="dot" [class.dot_filled]="filled"></span>
    }
  `,
  styles: `
    :host {
      display: flex;
      justify-content: center;
      gap: var(--s4);
    }
    .dot {
      width: 14px;
      height: 14px;
      border: 1.8px solid var(--on-dark-2);
      border-radius: var(--r-pill);
    }
    .dot_filled {
      border-color: var(--accent);
      background: var(--accent);
    }
    :host(.is-error) {
      animation: pulse 500ms;
    }
    :host(.is-error) .dot {
      border-color: var(--error);
      background: var(--error);
    }
    @keyframes pulse {
      30% {
        transform: scale(1.15);
      }
    }
  `,
  host: { role: 'img', '[attr.aria-label]': 'label()' },
})
export class CodeDotsComponent {
  readonly length = input.required<number>();
  readonly filled = input.required<number>();

  protected readonly dots = computed(() =>
    Array.from({ length: this.length() }, (_, index) => index < this.filled()),
  );
  protected readonly label = computed(() => `Введено цифр: ${this.filled()} из ${this.length()}`);
}
