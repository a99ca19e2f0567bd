import { NgComponentOutlet } from '@angular/common';
import { Component, computed, inject } from '@angular/core';
import { ControlBaseDirective } from './control-base';
import { FormControlFactory } from './form-control-factory';

/** Draws any model with the control of its kind. */
@Component({
  selector: 'generic-control',
  imports: [NgComponentOutlet],
  template: `<ng-container *ngComponentOutlet="control(); inputs: inputs()" />`,
})
export class GenericControlComponent extends ControlBaseDirective {
  protected readonly control = computed(() => {
    const model = this.model();
    return (model && this.factory.getControl(model.Type)) ?? null;
  });
  protected readonly inputs = computed(() => ({
    model: this.model(),
    options: this.options(),
    form: this.form(),
  }));

  private readonly factory = inject(FormControlFactory);
}
