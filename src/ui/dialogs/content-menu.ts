import { Component, input, output, signal } from '@angular/core';
import { ActionButtonModel, DetailsActionComponent, IconComponent } from '@/ui/kit';
import { ModalLayerComponent } from './modal-layer';

/**
 * What else can be done with the thing that a page shows, behind the dots in its bar:
 * `<vn-content-menu navbar-context-menu [model]="actions()" (toAction)="run($event)" />`
 */
@Component({
  selector: 'vn-content-menu',
  imports: [DetailsActionComponent, IconComponent, ModalLayerComponent],
  template: `
    <button type="button" aria-label="Действия" aria-haspopup="dialog" (click)="ShowMenu.set(true)">
      <vn-icon name="more" />
    </button>
    <modal-layer [(visible)]="ShowMenu" noFullSize disabledParts="Footer">
      <h2 modal-layer-header>Действия</h2>
      <details-action modal-layer-body [model]="model()" (toAction)="choose($event)" />
    </modal-layer>
  `,
  styles: `
    button {
      display: grid;
      place-items: center;
      width: var(--tap);
      height: var(--tap);
    }
  `,
})
export class ContentMenuComponent {
  readonly model = input.required<readonly ActionButtonModel[]>();

  /** The action code of the tapped row; the menu has closed. */
  readonly toAction = output<string>();

  protected readonly ShowMenu = signal(false);

  protected choose(action: string): void {
    // Rows can still be tapped while the menu goes.
    if (!this.ShowMenu()) {
      return;
    }
    this.ShowMenu.set(false);
    this.toAction.emit(action);
  }
}
