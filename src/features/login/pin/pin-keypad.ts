import { Component, booleanAttribute, input, model, output } from '@angular/core';
import { IconComponent } from '@/ui/kit';

/** The keypad of every PIN screen; its value is the digits typed so far. */
@Component({
  selector: 'vn-pin-code-keyboard',
  imports: [IconComponent],
  templateUrl: './pin-keypad.html',
  styleUrl: './pin-keypad.css',
})
export class PinKeypadComponent {
  readonly value = model('');
  /** How many digits it takes. */
  readonly length = input.required<number>();
  /** Shows the key that starts over. */
  readonly isReset = input(false, { transform: booleanAttribute });
  /** Shows the key for the finger or the face while nothing is typed. */
  readonly isTouchId = input(false, { transform: booleanAttribute });

  readonly resetEvent = output<void>();
  readonly touchEvent = output<void>();

  protected readonly digits = ['1', '2', '3', '4', '5', '6', '7', '8', '9'];

  protected typeDigit(digit: string): void {
    if (this.value().length < this.length()) {
      this.value.update((value) => value + digit);
    }
  }

  protected removeDigit(): void {
    this.value.update((value) => value.slice(0, -1));
  }
}
