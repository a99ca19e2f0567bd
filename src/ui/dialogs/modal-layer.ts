import { Component, booleanAttribute, computed, input, model, output } from '@angular/core';
import { ModalLayoutComponent } from './modal-layout';

/**
 * A sheet that a component keeps in its own template, in three slots: `modal-layer-header`, `modal-layer-body` and
 * `modal-layer-footer`. The header and the footer stay in sight while the body scrolls.
 */
@Component({
  selector: 'modal-layer',
  imports: [ModalLayoutComponent],
  templateUrl: './modal-layer.html',
  styleUrl: './modal-layer.css',
})
export class ModalLayerComponent {
  readonly visible = model(false);
  /** The shade doesn't close it; the cross and the phone's back button do. */
  readonly offOverlayClose = input(false, { transform: booleanAttribute });
  /** Only as high as its content. */
  readonly noFullSize = input(false, { transform: booleanAttribute });
  /** "Footer" for a sheet without one. */
  readonly disabledParts = input<string | readonly string[]>([]);

  /** The user closed it. */
  readonly onClose = output<void>();

  protected readonly withFooter = computed(() => !this.disabledParts().includes('Footer'));
  protected readonly sheetClass = computed<string>(() => (this.noFullSize() ? '' : 'modal-layout_steady'));
}

/** A sheet to type in: it keeps its height while the keyboard comes and goes and the content changes. */
@Component({
  selector: 'modal-layer-for-keyboard',
  imports: [ModalLayoutComponent],
  templateUrl: './modal-layer.html',
  styleUrl: './modal-layer.css',
})
export class ModalLayerForKeyboardComponent extends ModalLayerComponent {
  protected override readonly sheetClass = computed<string>(() => 'modal-layout_tall');
}
