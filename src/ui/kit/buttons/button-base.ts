import {
  Directive,
  ElementRef,
  Signal,
  booleanAttribute,
  computed,
  inject,
  input,
  output,
} from '@angular/core';
import { ActionButtonModel } from './action-button-model';

/** What a button asks of the form that it sends. */
export interface SentForm {
  readonly Valid: boolean;
  checkValid(): boolean;
  /** Makes every field show what is wrong with it. */
  markAsTouched(): void;
}

/** What the kit's buttons share. A disabled one can still be reached by keyboard, and one at work keeps the focus. */
@Directive()
export abstract class ButtonBase {
  abstract readonly model: Signal<ActionButtonModel | undefined>;
  readonly enabled = input(true, { transform: booleanAttribute });
  /** Shows that the button works: it keeps its width and reports no taps. */
  readonly loading = input(false, { transform: booleanAttribute });
  /** The form that it sends. While that isn't filled in well the button is disabled, and a press leads to the fault. */
  readonly form = input<SentForm>();

  /** The model's action code, or nothing without a model. */
  readonly onClick = output<string | undefined>();

  protected readonly isDisabled = computed(() => !this.enabled() || this.form()?.Valid === false);

  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  buttonClick(): void {
    const form = this.form();
    if (this.loading()) {
      return;
    }
    if (form && !form.checkValid()) {
      form.markAsTouched();
      setTimeout(() => this.focusFault());
    } else if (this.enabled()) {
      this.onClick.emit(this.model()?.Action);
    }
  }

  private focusFault(): void {
    const page = this.element.closest('[role=dialog], .ion-page');
    const fault = page?.querySelector<HTMLElement>('[aria-invalid=true]');
    // Of a group of answers the first one takes the focus.
    (fault?.querySelector<HTMLElement>('input, button') ?? fault)?.focus();
    // In a list the field alone doesn't tell whose it is.
    fault?.closest('[role=listitem]')?.scrollIntoView({ block: 'nearest' });
  }
}
