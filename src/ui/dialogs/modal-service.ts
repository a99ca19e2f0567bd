import {
  EnvironmentInjector,
  Injectable,
  InputSignalWithTransform,
  Type,
  inject,
  isDevMode,
} from '@angular/core';
import { firstValueFrom, map, merge, take } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { ErrorModel } from '@/core/http';
import { escapeTags } from '@/core/utilities';
import { ConfirmDialogComponent } from './confirm-dialog';
import { HintModalComponent } from './hint-modal';
import { Message, MessageQueue } from './message-queue';
import { ModalButtonModel } from './modal-button-model';
import { ModalComponentBase } from './modal-component-base';
import { ModalContainer, ModalOpenOptions } from './modal-container';

type ContainerName = 'required' | 'main' | 'confirm' | 'hint';
/** A `ModalComponentBase` with whatever result. */
type Modal = Pick<ModalComponentBase, 'cancel'>;

/** Values for a component's `input()`s. */
export type ModalInputs<T> = {
  [
    Name in keyof T as T[Name] extends InputSignalWithTransform<infer _Read, infer _Written> ? Name : never
  ]?: T[Name] extends InputSignalWithTransform<infer _Read, infer Written> ? Written : never;
};

export interface ModalOptions extends ModalOpenOptions {
  /** What kind of sheet it is: "modal-layout_full", "modal_with-footer" … */
  sheetClass?: string;
  /**
   * "confirm" and "hint" lie over the page's dialog. "required" is for what the user must deal with: other dialogs come
   * and go above it, and only it itself or a logout closes it.
   */
  place?: ContainerName;
}

/** What kind of question it is: the class of its sheet. */
export type AlertType = 'success' | 'warning' | 'error' | 'info';

export interface Question {
  readonly title: string;
  /** May carry plain markup: escape what comes from outside. */
  readonly message?: string;
  readonly yes?: string;
  /** With null the question has one button. */
  readonly no?: string | null;
  readonly isCancelBtnLink?: boolean;
  /** The filled button is the `no`. */
  readonly isRisky?: boolean;
  readonly cssClass?: AlertType;
  /** The app asks by itself, while the user is at something else. */
  readonly isUnbidden?: boolean;
}

/**
 * Shows messages, asks questions and opens dialogs of the pages' own:
 *
 *     const chosen = await modalService.open(FilterModal, { filter }, { sheetClass: 'modal-layout_full' });
 *     if (await modalService.confirm({ title: 'Удалить черновик?', yes: 'Удалить' })) …
 *
 * A page has one place for its dialog, one for a question above it, one for a hint above both, and one for a message
 * on top: what is opened in a place replaces what was there. Only a message that brings bad news, or follows some,
 * waits until the one there is read.
 */
@Injectable({ providedIn: 'root' })
export class ModalService {
  private readonly injector = inject(EnvironmentInjector);
  private readonly messages = inject(MessageQueue);
  private readonly events = inject(GlobalEventService);
  private readonly containers = new Map<ContainerName, ModalContainer>();
  private readonly waiting: (() => void)[] = [];

  /** Each message as it is shown. */
  readonly onMessage = this.messages.onShow.asObservable();

  constructor() {
    this.messages.onEmpty.subscribe(() => this.openNext());
  }

  get pageDialog(): ModalContainer | undefined {
    return this.containers.get('main');
  }

  /** Opens a dialog and closes it with its first result. Resolves to that, or to nothing when it is left without one. */
  async open<T extends Modal, Result>(
    component: Type<T & ModalComponentBase<Result>>,
    inputs: ModalInputs<NoInfer<T>> = {},
    options: ModalOptions = {},
  ): Promise<Result | undefined> {
    const container = this.show<T>(component, inputs, options);
    const { submit, cancel } = container.instance as T & ModalComponentBase<Result>;
    const left = merge(cancel, container.onClose, container.onDestroy).pipe(map(() => undefined));
    const result = await firstValueFrom(merge(submit, left));
    if (container.isOpen) {
      container.close();
    }
    return result;
  }

  /** Opens a dialog that stays until its opener closes it, such as one that waits for the bank. */
  show<T extends Modal>(
    component: Type<T>,
    inputs: ModalInputs<NoInfer<T>> = {},
    { sheetClass, place = 'main', ...options }: ModalOptions = {},
  ): ModalContainer<T> {
    const container = this.create(component, place);
    for (const [name, value] of Object.entries(inputs)) {
      container.InnerComponent.setInput(name, value);
    }
    void container.open(
      sheetClass,
      place === 'required' ? { ...options, hideClose: true, offOverlayClose: true } : options,
    );
    return container;
  }

  /** Asks a question. Leaving it in any other way than by `yes` is a no. */
  confirm({ title, message, yes = 'Да', no = 'Отмена', isRisky, ...look }: Question): Promise<boolean> {
    return new Promise((resolve) => {
      const refuse = () => resolve(false);
      const agree = new ModalButtonModel(yes, () => resolve(true));
      const decline = no === null ? null : new ModalButtonModel(no, refuse);
      const [main, other] = isRisky && decline ? [decline, agree] : [agree, decline];
      const { onClose, onDestroy } = this.showConfirm(title, main, other, message, look);
      merge(onClose, onDestroy).subscribe(refuse);
    });
  }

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
    {
      isCancelBtnLink,
      cssClass,
      isUnbidden,
    }: Pick<Question, 'isCancelBtnLink' | 'cssClass' | 'isUnbidden'> = {},
  ): ModalContainer<ConfirmDialogComponent> {
    const container = this.create(ConfirmDialogComponent, 'confirm');
    container.instance.initialize(title, okButton, cancelButton, message, isCancelBtnLink);
    void container.open(cssClass, { isUnbidden });
    return container;
  }

  /** Explains something, over any dialog. */
  showHint(hint: string): ModalContainer<HintModalComponent> {
    return this.show(HintModalComponent, { hint }, { place: 'hint', sheetClass: 'modal-layout_hint' });
  }

  /** Says what failed, once: takes an `ErrorModel`, a text, or whatever was thrown. */
  showError(error?: unknown, title?: string): Message | undefined {
    if (error instanceof ErrorModel) {
      if (error.IsShown) {
        return undefined;
      }
      error.IsShown = true;
    }
    const failure = readFailure(error);
    return this.messages.show(
      'isError',
      title || failure.title || 'Операция не удалась',
      escapeTags(failure.text ?? '') || 'Сервис временно недоступен. Попробуйте позже.',
    );
  }

  /** Says at the login page why the user is there. Call it before the logout, which closes all dialogs. */
  showErrorAfterLogout(error: unknown, title?: string): void {
    this.events
      .onUnauthorize()
      .pipe(take(1))
      .subscribe(() => this.showError(error, title));
  }

  showAttention(text: string): Message {
    return this.messages.show('isAttention', 'Обратите внимание', text);
  }

  showInfo(text: string): Message {
    return this.messages.show('isInfo', 'Новое сообщение от Банка', text);
  }

  showSuccess(text: string, title = 'Операция прошла успешно'): Message {
    return this.messages.show('isSuccess', title, text);
  }

  /** Says that something takes a while; close it with `instance.closeLayer()` when that has ended. */
  showStatic(text: string, title?: string): Message {
    return this.messages.show('isStatic', title || text, title ? text : '');
  }

  /** For what the app shows by itself: each waits until the page's dialog, the question and the last message are closed. */
  showInTurn(open: () => void): void {
    this.waiting.push(open);
    this.openNext();
  }

  /** Closes the message and the hint or, without a hint, the page's dialog. Questions and unread bad news stay. */
  closeAll(): void {
    this.messages.drop({ exceptBadNews: true });
    this.closeDialog();
  }

  /** Closes the hint or, without one, the page's dialog. */
  closeDialog(): void {
    const main = this.pageDialog;
    const hint = this.containers.get('hint');
    if (main?.OffCloseAll) {
      return;
    }
    if (hint?.isOpen) {
      hint.close();
    } else if (main?.isOpen) {
      main.innerClose();
    }
  }

  /** The user has left the page: what lay over it goes too, except for what they must deal with or haven't seen. */
  closePage(): void {
    this.messages.dropSeen();
    for (const name of ['hint', 'confirm', 'main'] as const) {
      const container = this.containers.get(name);
      if (container?.isOpen) {
        container.innerClose();
      }
    }
  }

  /** The user is gone: nothing that was opened for them stays, and nothing that waits is opened. */
  closeEverything(): void {
    this.waiting.length = 0;
    this.messages.drop();
    for (const container of [...this.containers.values()]) {
      container.destroy();
    }
  }

  private create<T extends Modal>(component: Type<T>, name: ContainerName): ModalContainer<T> {
    const replaced = this.containers.get(name);
    const container = new ModalContainer(component, name, this.injector);
    this.containers.set(name, container);
    replaced?.destroy();
    container.instance.cancel.subscribe(() => container.close());
    container.onDestroy.subscribe(() => {
      if (this.containers.get(name) === container) {
        this.containers.delete(name);
      }
      this.openNext();
    });
    return container;
  }

  private openNext(): void {
    const isFree = () => this.messages.isEmpty && !this.pageDialog && !this.containers.has('confirm');
    while (this.waiting.length > 0 && isFree()) {
      this.waiting.shift()?.();
    }
  }
}

function readFailure(error: unknown): { title?: string; text?: string } {
  if (error instanceof ErrorModel) {
    return { title: error.ErrorTitle, text: error.ErrorText || error.WarningText };
  }
  if (error instanceof Error && isDevMode()) {
    return { text: error.message };
  }
  return { text: typeof error === 'string' ? error : '' };
}
