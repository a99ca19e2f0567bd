import {
  ChangeDetectorRef,
  Component,
  DestroyRef,
  ElementRef,
  afterRenderEffect,
  inject,
  input,
  model,
  output,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { GoBackService } from '@/core/navigation';
import { newGuid } from '@/core/utilities';
import { IconComponent } from '@/ui/kit';
import { Layer, OpenFrames } from './open-frames';
import { SheetGripDirective } from './sheet-grip';
import { TapGuardDirective } from './tap-guard';

/** How long a sheet takes to come or go, in ms; what closes within its coming was meant for what lay there before. */
export const sheetTime = 300;

/**
 * The sheet that every dialog stands on: it comes from below over a shade, and the user closes it by its cross, the
 * shade, the phone's back button, or by pulling it down.
 */
@Component({
  selector: 'modal-layout',
  imports: [IconComponent, SheetGripDirective, TapGuardDirective],
  templateUrl: './modal-layout.html',
  styleUrl: './modal-layout.css',
})
export class ModalLayoutComponent {
  readonly visible = model(false);
  /** No cross. */
  readonly hideClose = input(false);
  /** The shade doesn't close it. The phone's back button does, as long as there is a cross to press. */
  readonly offOverlayClose = input(false);
  /** It comes by itself, so its buttons wait until the user has noticed it. */
  readonly isUnbidden = input(false);
  /** What kind of sheet it is: "modal-layout_full", "modal-layout_hint" … */
  readonly sheetClass = input('');
  /** Without a layer of its own, a sheet lies over the dialog or page that it belongs to. */
  readonly layer = input<Layer>();

  /** The user closed it. */
  readonly onClose = output<void>();

  /** The cross does nothing until the sheet has come, and says so. */
  protected readonly hasCome = signal(false);

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly changeDetector = inject(ChangeDetectorRef);
  private readonly frames = inject(OpenFrames);
  private readonly goBackService = inject(GoBackService);
  private readonly container = viewChild<ElementRef<HTMLElement>>('container');
  private element?: HTMLElement;
  private openedAt = 0;

  constructor() {
    afterRenderEffect((onCleanup) => {
      const element = this.container()?.nativeElement;
      if (!element) {
        return;
      }
      this.element = element;
      this.openedAt = performance.now();
      const coming = setTimeout(() => this.hasCome.set(true), sheetTime);
      nameByContent(element);
      untracked(() =>
        this.frames.open({ element, layer: this.ownLayer(), back: () => this.close(this.hideClose()) }),
      );
      // A page that another one covers, such as one that a push notice opens, takes its sheets along.
      const page = this.host.closest('.ion-page');
      const leave = () => {
        if (this.visible()) {
          this.dismiss();
        }
        // A covered page isn't drawn any more, so the sheet would stay over the next one.
        this.changeDetector.detectChanges();
      };
      page?.addEventListener('ionViewWillLeave', leave);
      onCleanup(() => {
        clearTimeout(coming);
        this.hasCome.set(false);
        page?.removeEventListener('ionViewWillLeave', leave);
        this.frames.close(element);
      });
    });
    // The element was moved out of the page, so it doesn't go with the page.
    inject(DestroyRef).onDestroy(() => this.element?.remove());
  }

  /** Closes for the user, unless this sheet must not be left in that way. */
  close(fromOverlay = false): void {
    const stillComing = performance.now() - this.openedAt < sheetTime;
    const mustStay = this.goBackService.disableGoingBackStatus || (fromOverlay && this.offOverlayClose());
    if (!stillComing && !mustStay) {
      this.dismiss();
    }
  }

  private dismiss(): void {
    this.visible.set(false);
    this.onClose.emit();
  }

  private ownLayer(): Layer {
    const parent = this.host.closest<HTMLElement>('[data-layer]');
    return this.layer() ?? (parent?.dataset['layer'] as Layer | undefined) ?? 'main';
  }
}

/** Those who hear the dialog hear its heading first, then what a message says or a question is about. */
function nameByContent(element: HTMLElement): void {
  const dialog = element.querySelector('[role=dialog]');
  const sources = { 'aria-labelledby': 'h1, h2, h3', 'aria-describedby': '.modal__text' };
  for (const [attribute, selector] of Object.entries(sources)) {
    const source = element.querySelector(selector);
    if (source) {
      source.id ||= newGuid();
      dialog?.setAttribute(attribute, source.id);
    }
  }
}
