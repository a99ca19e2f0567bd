import { Component, booleanAttribute, computed, input, output } from '@angular/core';
import { IconComponent } from '../icons/icon';
import { IconName } from '../icons/icons';
import { ActionButtonModel } from './action-button-model';
import { SpinnerComponent } from './spinner';

export type UiButtonType = 'primary' | 'secondary' | 'link';
export type UiButtonSize = 'xl' | 'l' | 'm' | 's' | 'xs';
export type UiButtonIconPosition = '' | 'left' | 'right';

/** The kit's main button. Its caption is the model's title, or the content placed inside. */
@Component({
  selector: 'vn-ui-button, [vn-ui-button]',
  imports: [IconComponent, SpinnerComponent],
  templateUrl: './ui-button.html',
  styleUrl: './ui-button.css',
})
export class UiButtonComponent {
  readonly type = input<UiButtonType>('primary');
  readonly size = input<UiButtonSize>('m');
  readonly model = input<ActionButtonModel>();
  readonly enabled = input(true, { transform: booleanAttribute });
  /** Shows that the button works: it keeps its width and reports no taps. */
  readonly loading = input(false, { transform: booleanAttribute });
  readonly icon = input<IconName>();
  /** The side of the caption on which the icon stands. */
  readonly withIcon = input<UiButtonIconPosition>('left');
  /** Draws the icon alone; the caption is still read out. */
  readonly withoutText = input(false, { transform: booleanAttribute });
  readonly cssClass = input('');

  /** The model's action code, or nothing without a model. */
  readonly onClick = output<string | undefined>();

  protected readonly classes = computed(() =>
    ['ui-btn', `ui-btn-${this.type()}`, `ui-btn-${this.type()}_${this.size()}`, this.cssClass()].join(' '),
  );

  buttonClick(): void {
    if (this.enabled() && !this.loading()) {
      this.onClick.emit(this.model()?.Action);
    }
  }
}
