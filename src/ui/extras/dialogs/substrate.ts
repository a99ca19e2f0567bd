import { NgTemplateOutlet } from '@angular/common';
import { Component, TemplateRef, input, model, output } from '@angular/core';
import { ModalLayoutComponent } from '@/ui/dialogs';

/** What a popup menu stands on: a sheet that any tap closes, also one on its rows. */
@Component({
  selector: 'substrate',
  imports: [ModalLayoutComponent, NgTemplateOutlet],
  template: `
    <modal-layout [(visible)]="visible" (onClose)="OnClick.emit(false)">
      <div role="presentation" (click)="visible.set(false)">
        <ng-container [ngTemplateOutlet]="content()" />
      </div>
    </modal-layout>
  `,
  host: { style: 'display: contents' },
})
export class SubstrateComponent {
  readonly visible = model(false);
  readonly content = input.required<TemplateRef<unknown>>();

  /** The user left the menu without choosing. */
  readonly OnClick = output<false>();
}
