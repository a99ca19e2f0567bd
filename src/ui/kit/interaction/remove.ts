import { Directive, Injectable, inject, output, signal } from '@angular/core';
import { doubleTap } from './tap-times';

@Injectable({ providedIn: 'root' })
class Removals {
  readonly areResting = signal(false);

  rest(): void {
    this.areResting.set(true);
    setTimeout(() => this.areResting.set(false), doubleTap);
  }
}

/**
 * A button that takes its row out of a list. The next row moves up under the finger, so for a moment all such buttons
 * turn pale and do nothing: the second tap of a double one would remove it, too.
 *
 *     <button type="button" aria-label="Удалить" (vnRemove)="lines.remove(line)">
 */
@Directive({
  selector: 'button[vnRemove]',
  host: {
    '[attr.aria-disabled]': 'removals.areResting() || null',
    '[style.opacity]': 'removals.areResting() ? 0.5 : null',
    '(click)': 'press()',
  },
})
export class RemoveDirective {
  readonly vnRemove = output<void>();

  protected readonly removals = inject(Removals);

  protected press(): void {
    if (!this.removals.areResting()) {
      this.removals.rest();
      this.vnRemove.emit();
    }
  }
}
