import {
  ApplicationRef,
  ComponentRef,
  EnvironmentInjector,
  Injectable,
  createComponent,
  inject,
} from '@angular/core';
import { Subject } from 'rxjs';
import { MessageDialogComponent, MessageKind } from './message-dialog';
import { sheetTime } from './modal-layout';

export type Message = ComponentRef<MessageDialogComponent>;

/**
 * The messages, of which one is seen at a time. A new one takes the place of the one before it, unless one of the two is
 * bad news: then it waits until the user has read what stands there. So the failure of a list that is read anew never
 * covers the success before it, nor the reason of a refusal.
 */
@Injectable({ providedIn: 'root' })
export class MessageQueue {
  /** Each message as it is shown. */
  readonly onShow = new Subject<Message>();
  /** The last message is gone. */
  readonly onEmpty = new Subject<void>();

  private readonly injector = inject(EnvironmentInjector);
  private readonly application = inject(ApplicationRef);
  /** The first one is on the screen. */
  private readonly messages: Message[] = [];

  get isEmpty(): boolean {
    return this.messages.length === 0;
  }

  /** Bad news that is there already, and not yet read, isn't told twice. */
  show(css: MessageKind, title: string, message: string): Message {
    const told = this.messages.find(({ instance: other }) => {
      return isBadNews(css) && other.opened() && other.title === title && other.message === message;
    });
    if (told) {
      return told;
    }
    const layer = createComponent(MessageDialogComponent, { environmentInjector: this.injector });
    Object.assign(layer.instance, { css, title, message });
    layer.instance.close.subscribe(() => setTimeout(() => layer.destroy(), sheetTime));
    layer.onDestroy(() => this.remove(layer));

    const standing = this.messages.at(0);
    if (standing && mustBeRead(standing.instance, css)) {
      this.messages.push(layer);
    } else {
      this.messages.splice(0, 1, layer);
      this.draw(layer);
      standing?.destroy();
    }
    return layer;
  }

  /** Takes messages away unread; with `exceptBadNews` only those that are none. */
  drop({ exceptBadNews = false } = {}): void {
    const dropped = this.messages.filter(({ instance }) => !(exceptBadNews && isBadNews(instance.css)));
    // The last one first: none of them comes up for a moment.
    dropped.reverse().forEach((layer) => layer.destroy());
  }

  /** Takes away the message on the screen, and what waits behind it unless that is bad news. */
  dropSeen(): void {
    const seen = this.messages.at(0);
    this.drop({ exceptBadNews: true });
    seen?.destroy();
  }

  private draw(layer: Message): void {
    this.application.attachView(layer.hostView);
    this.onShow.next(layer);
  }

  private remove(layer: Message): void {
    const index = this.messages.indexOf(layer);
    if (index < 0) {
      return;
    }
    this.messages.splice(index, 1);
    if (this.isEmpty) {
      this.onEmpty.next();
    } else if (index === 0) {
      this.draw(this.messages[0]);
    }
  }
}

function isBadNews(css: string): boolean {
  return css === 'isError' || css === 'isAttention';
}

/** What only says that something is under way gives its place to whatever comes of it. */
function mustBeRead({ css, opened }: MessageDialogComponent, next: MessageKind): boolean {
  return opened() && css !== 'isStatic' && (isBadNews(css) || isBadNews(next));
}
