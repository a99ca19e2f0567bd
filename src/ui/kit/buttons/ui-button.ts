import { Component, booleanAttribute, computed, input } from '@angular/core';
import { IconComponent } from '../icons/icon';
import { IconName } from '../icons/icons';
import { ActionButtonModel } from './action-button-model';
import { ButtonBase } from './button-base';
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
export class UiButtonComponent extends ButtonBase {
  readonly type = input<UiButtonType>('primary');
  readonly size = input<UiButtonSize>('m');
  readonly model = input<ActionButtonModel>();
  readonly icon = input<IconName>();
  /** The side of the caption on which the icon stands. */
  readonly withIcon = input<UiButtonIconPosition>('left');
  /** Draws the icon alone; the caption is still read out. */
  readonly withoutText = input(false, { transform: booleanAttribute });
  readonly cssClass = input('');

  protected readonly classes = computed(() =>
    ['ui-btn', `ui-btn-${this.type()}`, `ui-btn-${this.type()}_${this.size()}`, this.cssClass()].join(' '),
  );
}
