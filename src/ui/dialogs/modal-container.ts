import {
  ApplicationRef,
  ComponentRef,
  EnvironmentInjector,
  Type,
  createComponent,
  inputBinding,
  outputBinding,
  signal,
  twoWayBinding,
} from '@angular/core';
import { Subject } from 'rxjs';
import { ModalLayoutComponent, sheetTime } from './modal-layout';
import { Layer } from './open-frames';

export interface ModalOpenOptions {
  /** No cross. A signal lets this change while the dialog is open. */
  hideClose?: boolean | (() => boolean);
  /** The shade doesn't close it, nor the phone's back button when there is no cross. */
  offOverlayClose?: boolean;
  /** `closeAll` leaves it open. */
  offCloseAll?: boolean | (() => boolean);
  /** It comes by itself, while the user is at something else: its buttons wait until that is noticed. */
  isUnbidden?: boolean;
}

/** One dialog and the sheet it stands on, as its opener holds them: fill the component, listen to it, then open. */
export class ModalContainer<T = unknown> {
  /** The component that the sheet shows, as its `instance`. */
  readonly InnerComponent: ComponentRef<T>;
  /** The user left the dialog by its cross, the shade or the back button, or `closeAll` closed it. */
  readonly onClose = new Subject<void>();
  /** The dialog is gone, whoever closed it. */
  readonly onDestroy = new Subject<void>();

  private readonly layout: ComponentRef<ModalLayoutComponent>;
  private readonly visible = signal(false);
  private readonly className = signal('');
  private readonly options = signal<ModalOpenOptions>({});
  private leaving?: ReturnType<typeof setTimeout>;

  constructor(component: Type<T>, layer: Layer, environmentInjector: EnvironmentInjector) {
    this.InnerComponent = createComponent(component, { environmentInjector });
    this.layout = createComponent(ModalLayoutComponent, {
      environmentInjector,
      projectableNodes: [[this.InnerComponent.location.nativeElement]],
      bindings: [
        inputBinding('layer', () => layer),
        inputBinding('sheetClass', this.className),
        inputBinding('hideClose', () => isOn(this.options().hideClose)),
        inputBinding('offOverlayClose', () => !!this.options().offOverlayClose),
        inputBinding('isUnbidden', () => !!this.options().isUnbidden),
        twoWayBinding('visible', this.visible),
        outputBinding('onClose', () => this.innerClose()),
      ],
    });
    const application = environmentInjector.get(ApplicationRef);
    application.attachView(this.InnerComponent.hostView);
    application.attachView(this.layout.hostView);
  }

  get instance(): T {
    return this.InnerComponent.instance;
  }

  get isOpen(): boolean {
    return this.visible();
  }

  get OffCloseAll(): boolean {
    return isOn(this.options().offCloseAll);
  }

  /** The user can't close it, but a page that opens by itself does: it waits for that page. */
  get givesWay(): boolean {
    const { hideClose, offOverlayClose } = this.options();
    return isOn(hideClose) && !!offOverlayClose && !this.OffCloseAll;
  }

  /** Shows the dialog; resolves when it has come. */
  open(className = '', options: ModalOpenOptions = {}): Promise<void> {
    clearTimeout(this.leaving);
    this.className.set(className);
    this.options.set(options);
    this.visible.set(true);
    return new Promise((resolve) => setTimeout(resolve, sheetTime));
  }

  /** Closes for the opener: `onClose` stays silent. */
  close(): void {
    this.visible.set(false);
    clearTimeout(this.leaving);
    this.leaving = setTimeout(() => this.destroy(), sheetTime);
  }

  /** Closes for the user: `onClose` tells the opener. */
  innerClose(): void {
    this.close();
    this.onClose.next();
    this.onClose.complete();
  }

  /** Removes the dialog at once. */
  destroy(): void {
    this.visible.set(false);
    clearTimeout(this.leaving);
    this.layout.destroy();
    this.InnerComponent.destroy();
    this.onDestroy.next();
    this.onDestroy.complete();
  }
}

function isOn(option: boolean | (() => boolean) = false): boolean {
  return typeof option === 'function' ? option() : option;
}
