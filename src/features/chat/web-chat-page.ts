import {
  Component,
  ElementRef,
  afterRenderEffect,
  computed,
  effect,
  inject,
  linkedSignal,
  signal,
} from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { Observable, defer, forkJoin, map, retry, switchMap, tap } from 'rxjs';
import { SessionLock, UserPresence } from '@/core/session';
import { ChatMessage, Phone } from '@/platform';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { CompanyData, DataService, UserService } from '@/user';
import { ChatComposerComponent } from './chat-composer';
import { ChatLineComponent } from './chat-line';
import { withHistory, withMessage } from './conversation';
import { WebChatService, logChatEvent } from './web-chat-service';

const historySize = 20;
/** Milliseconds after which a listener that failed is registered again. */
const retryTime = 2000;
/** Milliseconds in which the phone's keyboard comes up. */
const keyboardTime = 300;

/** The latest messages between the user and the bank's operators, and those that come while it is open. */
@Component({
  selector: 'vn-web-chat-page',
  imports: [ChatComposerComponent, ChatLineComponent, LoadedComponent, PageComponent],
  template: `
    <vn-page title="Чат с банком">
      <vn-loaded
        failedTitle="Не удалось запустить чат"
        emptyTitle="Сообщений пока нет"
        emptyIcon="chat"
        [data]="UserName"
        [isEmpty]="!Messages().length"
      >
        <div class="stack stack_close" role="log">
          @for (message of Messages(); track message.id) {
            <vn-chat-line [message]="message" />
          }
        </div>
      </vn-loaded>
      @if (UserName.value()) {
        <div page-footer class="stack stack_close">
          @if (OperatorTyping()) {
            <p class="text-small" role="status" animate.enter="unfold-and-fade" animate.leave="fold-and-fade">
              Оператор вводит сообщение...
            </p>
          }
          <vn-chat-composer (sent)="addOwn($event)" (focusin)="followKeyboard()" />
        </div>
      }
    </vn-page>
  `,
})
export class WebChatPage {
  private readonly chat = inject(Phone).chat;
  private readonly webChat = inject(WebChatService);
  private readonly userService = inject(UserService);
  private readonly dataService = inject(DataService);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly isSeen = signal(true);
  /** The messages received so far; emptied when the company changes. */
  private readonly received = linkedSignal<unknown, readonly ChatMessage[]>({
    source: () => this.dataService.getPersonalKey(),
    computation: () => [],
  });

  /** The messages that the chat service was last told to be read; nothing until it is told so of the history. */
  private read?: readonly ChatMessage[];

  /** Has a value once the chat has started and its history is read. */
  protected readonly UserName = new CompanyData({ load: () => this.enter() });
  protected readonly Messages = computed(() =>
    this.received().filter(({ text, thumbUrl }) => text || thumbUrl),
  );
  protected readonly OperatorTyping = toSignal(keepListening(this.chat.operatorTyping, 'Ошибка'));

  constructor() {
    keepListening(this.chat.messages, 'Не удалось получить сообщение')
      .pipe(takeUntilDestroyed())
      .subscribe((message) => this.add(message));
    logChatEvent('Установка подписок');

    const lock = inject(SessionLock);
    const isInFront = toSignal(inject(UserPresence).isInFront);
    effect(() => {
      // A new message may come with the same count as the one that was just read.
      const isNew = this.received() !== this.read;
      const isRead = this.isSeen() && isInFront() && lock.isUnlocked() && this.UserName.value();
      if ((this.webChat.newMessages() > 0 || !this.read) && isNew && isRead) {
        this.markAsRead();
      }
    });
    afterRenderEffect(() => {
      this.Messages();
      this.OperatorTyping();
      this.scrollToEnd();
    });
  }

  ionViewWillEnter(): void {
    this.isSeen.set(true);
  }

  ionViewDidEnter(): void {
    this.scrollToEnd();
  }

  ionViewWillLeave(): void {
    this.isSeen.set(false);
  }

  protected addOwn(message: ChatMessage): void {
    this.add({ ...message, sender: this.UserName.value() });
  }

  protected followKeyboard(): void {
    setTimeout(() => this.scrollToEnd(), keyboardTime);
  }

  private enter(): Observable<string> {
    return defer(() => this.webChat.connect()).pipe(
      switchMap(() => forkJoin([this.userService.getEmployee(), this.chat.history(historySize, 0)])),
      tap(([, history]) => {
        this.read = undefined;
        this.received.update((shown) => withHistory(shown, history));
      }),
      map(
        ([{ Surname, Name, Patronymic }]) =>
          [Surname, Name, Patronymic].filter(Boolean).join(' ') || 'Посетитель',
      ),
    );
  }

  private markAsRead(): void {
    this.read = this.received();
    this.webChat.setReadStatus();
  }

  private add(message: ChatMessage): void {
    if (this.received().some(({ id }) => id === message.id)) {
      logChatEvent('Такое сообщение уже есть в списке истории, оно было заменено');
    }
    this.received.update((shown) => withMessage(shown, message));
  }

  private scrollToEnd(): void {
    void this.element.querySelector('ion-content')?.scrollToBottom();
  }
}

function keepListening<T>(events: Observable<T>, failure: string): Observable<T> {
  return events.pipe(
    tap({ error: (error: unknown) => logChatEvent(failure, error) }),
    retry({ delay: retryTime }),
  );
}
