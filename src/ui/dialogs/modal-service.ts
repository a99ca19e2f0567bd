import {
  ApplicationRef,
  ComponentRef,
  EnvironmentInjector,
  Injectable,
  Type,
  createComponent,
  inject,
  isDevMode,
} from '@angular/core';
import { ErrorModel } from '@/core/http';
import { ConfirmDialogComponent } from './confirm-dialog';
import { HintModalComponent } from './hint-modal';
import { MessageDialogComponent, MessageKind } from './message-dialog';
import { ModalButtonModel } from './modal-button-model';
import { ModalComponentBase } from './modal-component-base';
import { ModalContainer } from './modal-container';
import { sheetTime } from './modal-layout';

type ContainerName = 'main' | 'confirm' | 'hint';
/** A `ModalComponentBase` with whatever result. */
type Modal = Pick<ModalComponentBase, 'cancel'>;

/**
 * Shows messages, asks questions and opens dialogs of the pages' own:
 *
 *     const container = modalService.showModal(FilterModal);
 *     container.InnerComponent.instance.initialize(filter);
 *     container.InnerComponent.instance.submit.subscribe((chosen) => …);
 *     container.open('modal-layout_full');
 *
 * A page has one place for its dialog, one for a question above it, one for a hint above both, and one for a message
 * on top: what is opened in a place replaces what was there.
 */
@Injectable({ providedIn: 'root' })
export class ModalService {
  private readonly injector = inject(EnvironmentInjector);
  private readonly application = inject(ApplicationRef);
  private readonly containers = new Map<ContainerName, ModalContainer>();
  private readonly waiting: (() => void)[] = [];
  private message?: ComponentRef<MessageDialogComponent>;

  /** Creates a dialog, over the page's dialog as a question or a hint if asked; the caller fills and opens it. */
  showModal<T extends Modal>(
    component: Type<T>,
    { isHint = false, isConfirm = false } = {},
  ): ModalContainer<T> {
    return this.create(component, isHint ? 'hint' : isConfirm ? 'confirm' : 'main');
  }

  /** Asks a question. The pressed button does its work and the question closes; without `cancelButton` it has one. */
  showConfirm(
    title: string,
    okButton: ModalButtonModel,
    cancelButton?: ModalButtonModel | null,
    message?: string,
    { isCancelBtnLink = false } = {},
  ): ModalContainer<ConfirmDialogComponent> {
    const container = this.create(ConfirmDialogComponent, 'confirm');
    container.InnerComponent.instance.initialize(title, okButton, cancelButton, message, isCancelBtnLink);
    void container.open();
    return container;
  }

  /** Explains something, over any dialog. */
  showHint(hint: string): ModalContainer<HintModalComponent> {
    const container = this.create(HintModalComponent, 'hint');
    container.InnerComponent.instance.initialize(hint);
    void container.open('modal-layout_hint');
    return container;
  }

  /** Says what failed, once: takes an `ErrorModel`, a text, or whatever was thrown. */
  showError(error?: unknown, title?: string): ComponentRef<MessageDialogComponent> | undefined {
    if (error instanceof ErrorModel) {
      if (error.IsShown) return undefined;
      error.IsShown = true;
    }
    const failure = readFailure(error);
    return this.showMessage(
      'isError',
      title || failure.title || 'Операция не удалась',
      failure.text || 'Сервис временно недоступен. Попробуйте позже.',
    );
  }

  showAttention(text: string): ComponentRef<MessageDialogComponent> {
    return this.showMessage('isAttention', 'Обратите внимание', text);
  }

  showInfo(text: string): ComponentRef<MessageDialogComponent> {
    return this.showMessage('isInfo', 'Новое сообщение от Банка', text);
  }

  showSuccess(text: string, title = 'Операция прошла успешно'): ComponentRef<MessageDialogComponent> {
    return this.showMessage('isSuccess', title, text);
  }

  /** Says that something takes a while; close it with `instance.closeLayer()` when that has ended. */
  showStatic(text: string, title?: string): ComponentRef<MessageDialogComponent> {
    return this.showMessage('isStatic', title || text, title ? text : '');
  }

  /** For what the app shows by itself: each waits until the page's dialog and the last message are closed. */
  showInTurn(open: () => void): void {
    this.waiting.push(open);
    this.openNext();
  }

  /** Closes the message and the hint or, without a hint, the page's dialog. Questions stay. */
  closeAll(): void {
    this.message?.destroy();
    const main = this.containers.get('main');
    const hint = this.containers.get('hint');
    if (main?.OffCloseAll) return;
    if (hint?.isOpen) hint.close();
    else if (main?.isOpen) main.innerClose();
  }

  /** The user is gone: nothing that was opened for them stays, and nothing that waits is opened. */
  closeEverything(): void {
    this.waiting.length = 0;
    this.message?.destroy();
    for (const container of [...this.containers.values()]) container.destroy();
  }

  private create<T extends Modal>(component: Type<T>, name: ContainerName): ModalContainer<T> {
    const replaced = this.containers.get(name);
    const container = new ModalContainer(component, name, this.injector);
    this.containers.set(name, container);
    replaced?.destroy();
    container.InnerComponent.instance.cancel.subscribe(() => container.close());
    container.onDestroy.subscribe(() => {
      if (this.containers.get(name) === container) this.containers.delete(name);
      this.openNext();
    });
    return container;
  }

  private openNext(): void {
    while (this.waiting.length > 0 && !this.message && !this.containers.has('main')) this.waiting.shift()?.();
  }

  private showMessage(
    css: MessageKind,
    title: string,
    message: string,
  ): ComponentRef<MessageDialogComponent> {
    const replaced = this.message;
    const layer = createComponent(MessageDialogComponent, { environmentInjector: this.injector });
    Object.assign(layer.instance, { css, title, message });
    this.application.attachView(layer.hostView);
    layer.instance.close.subscribe(() => setTimeout(() => layer.destroy(), sheetTime));
    this.message = layer;
    replaced?.destroy();
    layer.onDestroy(() => {
      if (this.message === layer) this.message = undefined;
      this.openNext();
    });
    return layer;
  }
}

function readFailure(error: unknown): { title?: string; text?: string } {
  if (error instanceof ErrorModel)
    return { title: error.ErrorTitle, text: error.ErrorText || error.WarningText };
  if (error instanceof Error && isDevMode()) return { text: error.message };
  return { text: typeof error === 'string' ? error : '' };
}
