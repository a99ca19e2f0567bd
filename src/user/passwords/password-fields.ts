import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, input, signal } from '@angular/core';
import { ModalLayerComponent } from '@/ui/dialogs';
import { TextControlComponent } from '@/ui/forms';
import { IconComponent } from '@/ui/kit';
import { ChangePasswordFormModel } from './change-password-form-model';

/** The fields of a new password, with the bank's rules behind a question mark. */
@Component({
  selector: 'vn-password-fields',
  imports: [IconComponent, ModalLayerComponent, NgTemplateOutlet, TextControlComponent],
  templateUrl: './password-fields.html',
  styleUrl: './password-fields.css',
})
export class PasswordFieldsComponent {
  readonly model = input.required<ChangePasswordFormModel>();
  readonly withRepeatHint = input(false);

  protected readonly showRules = signal(false);
  protected readonly password = computed(() => this.model().NewPassword.getValue() ?? '');
  protected readonly conditions = computed(() => this.model().settings.getConditions(this.password()));
  /** The first rule that the password breaks; the list of conditions doesn't name them all. */
  protected readonly fault = computed(() => this.model().settings.getErrors(this.password()).at(0));
}
