import { DestroyRef, Directive, ElementRef, afterNextRender, effect, inject, input } from '@angular/core';
import type { FieldOwner } from './control-base';

/** The element of a control that takes the focus; it is named by the control's caption and described by its message. */
@Directive({
  selector: '[controlField]',
  host: {
    '[id]': 'controlField().fieldId',
    '[attr.aria-labelledby]': 'named() ? controlField().fieldId + "-label" : null',
    '[attr.aria-label]': 'named() ? null : model()?.Label || model()?.Placeholder || null',
    '[attr.aria-describedby]': 'controlField().fieldId + "-message"',
    '[attr.aria-required]': '(model()?.IsRequired && !isPlainButton()) || null',
    '[attr.aria-invalid]': 'invalid() || null',
    '[class.is-invalid]': 'invalid()',
    '(focusin)': 'isCrossing($event) && controlField().onfocus()',
    '(focusout)': 'isCrossing($event) && controlField().onblur()',
  },
})
export class ControlFieldDirective {
  readonly controlField = input.required<FieldOwner>();

  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    effect((onCleanup) => {
      // Emitted by a form that wants the field focused, and by the field itself once it is.
      const focus = this.model()?.Focus.subscribe(() => this.focus());
      onCleanup(() => focus?.unsubscribe());
    });
    const destroyed = inject(DestroyRef);
    afterNextRender(() => {
      if (!this.model()?.Autofocus) {
        return;
      }
      const timer = setTimeout(() => this.focus(), 100);
      destroyed.onDestroy(() => clearTimeout(timer));
    });
  }

  protected model() {
    return this.controlField().model();
  }

  /** The field is a button, such as the one that chooses files: screen readers know no "required" for those. */
  protected isPlainButton(): boolean {
    return this.element.matches('button:not([role])');
  }

  protected named(): boolean {
    const model = this.model();
    return !!model?.ShowLabel && !!model.Label;
  }

  protected invalid(): boolean {
    const model = this.model();
    const { touched, errors } = model?.Control.state() ?? {};
    return !!touched && !!errors && !model?.Readonly;
  }

  /** The focus comes or leaves; it doesn't just move between the buttons of a group. */
  protected isCrossing({ relatedTarget }: FocusEvent): boolean {
    return !this.element.contains(relatedTarget as Node | null);
  }

  private focus(): void {
    if (this.element.contains(document.activeElement)) {
      return;
    }
    const inGroup = this.element.querySelector<HTMLElement>('input, button');
    (inGroup ?? this.element).focus();
  }
}
