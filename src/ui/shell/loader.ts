import { Component, booleanAttribute, computed, input } from '@angular/core';

/**
 * Three moving dots while something loads. They cover the block around them, which must be positioned, or with
 * `typeBlock` stand in the page like a paragraph.
 */
@Component({
  selector: 'loader',
  template: `
    @if (loading()) {
      <div
        class="loader"
        [class.loader_block]="typeBlock()"
        [class]="background()"
        role="status"
        aria-label="Загрузка"
      >
        <span></span><span></span><span></span>
      </div>
    }
  `,
  styleUrl: './loader.css',
})
export class LoaderComponent {
  readonly loading = input(false, { transform: booleanAttribute });
  readonly typeBlock = input(false, { transform: booleanAttribute });
  /** What shows through: by default a hint of the content below. */
  readonly typeBg = input<'white' | 'transparent' | 'blur'>();

  protected readonly background = computed(() => (this.typeBg() ? `loader_${this.typeBg()}` : ''));
}
