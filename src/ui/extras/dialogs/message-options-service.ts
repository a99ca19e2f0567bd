import { ComponentRef, Injectable, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { MessageDialogComponent, ModalService } from '@/ui/dialogs';

export interface ErrorOptions {
  readonly title?: string;
  /** The class of the title, in place of "isError". */
  readonly css?: string;
  /** Where the user goes after closing the message. */
  readonly customButton?: { readonly route?: string };
}

/** How long a message stays when messages close by themselves, in ms. */
const readingTime = { error: 5000, other: 3000 };

/** More that the messages of `ModalService` can do. */
@Injectable({ providedIn: 'root' })
export class MessageOptionsService {
  /** Messages close by themselves, except those that say that something is under way. */
  autoClose = false;

  private readonly modalService = inject(ModalService);
  private readonly router = inject(Router);

  constructor() {
    this.modalService.onMessage.pipe(takeUntilDestroyed()).subscribe((layer) => {
      if (this.autoClose) {
        closeLater(layer);
      }
    });
  }

  showError(
    error: unknown,
    { title, css, customButton }: ErrorOptions,
  ): ComponentRef<MessageDialogComponent> | undefined {
    const layer = this.modalService.showError(error, title);
    if (!layer) {
      return undefined;
    }
    if (css) {
      layer.instance.css = css;
    }
    const route = customButton?.route;
    if (route) {
      const closing = layer.instance.close.subscribe(() => void this.router.navigateByUrl(route));
      // A message that a logout takes away leads nowhere.
      layer.onDestroy(() => closing.unsubscribe());
    }
    return layer;
  }
}

function closeLater(layer: ComponentRef<MessageDialogComponent>): void {
  const message = layer.instance;
  if (message.css === 'isStatic') {
    return;
  }
  const time = message.css === 'isError' ? readingTime.error : readingTime.other;
  const timer = setTimeout(() => message.closeLayer(), time);
  layer.onDestroy(() => clearTimeout(timer));
}
