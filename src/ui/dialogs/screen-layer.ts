import {
  ApplicationRef,
  ComponentRef,
  EnvironmentInjector,
  Injectable,
  Type,
  createComponent,
  inject,
} from '@angular/core';
import { Layer, OpenFrames } from './open-frames';

/** A layer that one component fills from edge to edge. Nothing that opens or closes dialogs reaches it. */
abstract class ScreenLayer {
  protected abstract readonly layer: Layer;

  private readonly injector = inject(EnvironmentInjector);
  private readonly application = inject(ApplicationRef);
  private readonly frames = inject(OpenFrames);
  private shown?: ComponentRef<unknown>;

  get isShown(): boolean {
    return this.shown !== undefined;
  }

  /** Shows the component at once, in place of the one shown so far, and hands it over to be filled. */
  show<T>(component: Type<T>): T {
    const before = this.shown;
    const ref = createComponent(component, { environmentInjector: this.injector });
    const element = ref.location.nativeElement as HTMLElement;
    element.classList.add('screen-layer');
    element.tabIndex = -1;
    this.application.attachView(ref.hostView);
    this.frames.open({ element, layer: this.layer, back: () => {} });
    this.shown = ref;
    this.remove(before);
    return ref.instance;
  }

  hide(): void {
    const { shown } = this;
    this.shown = undefined;
    this.remove(shown);
  }

  private remove(ref?: ComponentRef<unknown>): void {
    if (!ref) {
      return;
    }
    this.frames.close(ref.location.nativeElement as HTMLElement);
    ref.destroy();
  }
}

/**
 * The PIN lock, over everything else. While it is shown nothing below it can be seen, used or reached with the back
 * button, and no dialog, question or message comes above it:
 *
 *     const lock = lockLayer.show(PinCodeLoginComponent);
 *     lock.login.subscribe(() => lockLayer.hide());
 */
@Injectable({ providedIn: 'root' })
export class LockLayer extends ScreenLayer {
  protected readonly layer = 'lock';
}

/** The notice that there is no connection: over all dialogs, under the lock. */
@Injectable({ providedIn: 'root' })
export class ConnectionLayer extends ScreenLayer {
  protected readonly layer = 'connection';
}
