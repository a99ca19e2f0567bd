import {
  Directive,
  TemplateRef,
  ViewContainerRef,
  booleanAttribute,
  inject,
  input,
  inputBinding,
  signal,
  twoWayBinding,
} from '@angular/core';
import { stopEvent } from '@/core/utilities';
import { SubstrateComponent } from './substrate';

/**
 * A button that opens its menu over the page:
 *
 *     <button type="button" popup-menu [popupMenuContent]="menu">Ещё</button>
 *     <ng-template #menu>…</ng-template>
 */
@Directive({
  selector: '[popup-menu]',
  host: {
    'aria-haspopup': 'dialog',
    '[attr.aria-expanded]': 'isOpen()',
    '[class.move_menu]': 'isOpen()',
    '(click)': 'toggle($event)',
  },
})
export class PopupMenuDirective {
  /** Without it a tap opens nothing. */
  readonly mobileMode = input(false, { alias: 'popup-menu', transform: booleanAttribute });
  readonly popupMenuContent = input.required<TemplateRef<unknown>>();

  protected readonly isOpen = signal(false);

  private readonly place = inject(ViewContainerRef);

  protected toggle(event: Event): void {
    stopEvent(event);
    if (!this.mobileMode()) {
      return;
    }
    if (this.place.length === 0) {
      this.place.createComponent(SubstrateComponent, {
        bindings: [twoWayBinding('visible', this.isOpen), inputBinding('content', this.popupMenuContent)],
      });
    }
    this.isOpen.update((isOpen) => !isOpen);
  }
}
