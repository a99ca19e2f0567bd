/*
 * Supplies button types, sizes and two action models to the template, and keeps a short busy state
 * with a tap counter in signals.
 */
import { Component, signal } from '@angular/core';
import { ActionButtonModel, ButtonComponent, UiButtonComponent } from '@/ui/kit';
import { Sample, SectionPage } from '@/ui/showcase';

@Component({
  selector: 'vn-buttons-section',
  imports: [ButtonComponent, Sample, SectionPage, UiButtonComponent],
  templateUrl: './buttons.html',
})
export class ButtonsSection {
  /**
   * Without 'as const' these would widen to string[], and the values would no longer fit an input
   * typed as a union of literals.
   */
  protected readonly types = ['primary', 'secondary', 'link'] as const;
  protected readonly sizes = ['xl', 'l', 'm', 's', 'xs'] as const;
  protected readonly send = new ActionButtonModel('save_and_sign', 'Подписать и отправить', 10);
  protected readonly save = new ActionButtonModel('only_save', 'Сохранить', 9, 'btn-border');
  protected readonly working = signal(false);
  protected readonly taps = signal(0);

  protected work(): void {
    this.taps.update((taps) => taps + 1);
    this.working.set(true);
    // No request is made: the timer alone ends the busy state, 1.5 seconds after the tap.
    setTimeout(() => this.working.set(false), 1500);
  }
}
