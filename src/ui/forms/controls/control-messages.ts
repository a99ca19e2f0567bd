import { Component, computed, input } from '@angular/core';
import type { LiveControl } from '../models/live-control';
import { getValidatorErrorMessage } from '../rules/messages';

/** Says in words what is wrong with a field once the user has been there; of several faults the last rule's. */
@Component({
  selector: 'control-messages',
  template: '',
  styles: `
    :host {
      display: block;
      color: var(--error-ink);
      font: var(--t-note);
    }
    :host(:not(:empty)) {
      margin-top: var(--s1);
    }
  `,
  host: { 'aria-live': 'polite', '[innerHTML]': 'message()' },
})
export class ControlMessagesComponent {
  readonly control = input<LiveControl>();
  /** What the message calls the field. */
  readonly labelName = input('');
  readonly showLabelInErrorMessage = input(true);
  readonly readonly = input(false);

  protected readonly message = computed(() => {
    const { touched, errors } = this.control()?.state() ?? {};
    if (!touched || !errors || this.readonly()) {
      return '';
    }
    const faults = Object.entries(errors);
    // That there is nothing to choose from explains every other fault.
    const [key, value] = faults.find(([name]) => name.startsWith('optionsvalidator_')) ?? faults.at(-1) ?? [];
    const withLabel = this.showLabelInErrorMessage() && !!this.labelName();
    return key ? getValidatorErrorMessage(this.labelName(), key, value, withLabel) : '';
  });
}
