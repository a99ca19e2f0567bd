import { Injectable, inject, isDevMode, signal } from '@angular/core';
import { Observable, Subscription, firstValueFrom, map, merge, switchMap, take } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { readData, requestService } from '@/core/http';
import { CabinetEntry } from '@/core/session';
import { SettingsRegistry, UserSettings } from '@/core/settings';
import { ServerRecord } from '@/core/utilities';
import { ChatParameters, Phone } from '@/platform';
import { UserService } from '@/user';

/** Milliseconds between the two signs that mark the messages as read. */
const readPause = 300;

/** One attempt to start the chat, and what listens to it afterwards. */
interface Connection {
  readonly started: Promise<void>;
  readonly listeners: Subscription;
}

/** Holds the connection to the chat service for the user and the company, as long as they are in the cabinet. */
@Injectable({ providedIn: 'root' })
export class WebChatService {
  private readonly phone = inject(Phone);
  private readonly requests = inject(requestService);
  private readonly userService = inject(UserService);
  private readonly events = inject(GlobalEventService);
  private readonly cabinetEntry = inject(CabinetEntry);
  private readonly isStarted = signal(false);
  private readonly unreadCount = signal(0);
  private connection?: Connection;
  /** The plug-in has one connection: a start waits until the one before it has answered and is closed. */
  private lastTurn: Promise<unknown> = Promise.resolve();

  readonly chatWasInited = this.isStarted.asReadonly();
  /** How many of the operators' messages the user hasn't read. */
  readonly newMessages = this.unreadCount.asReadonly();

  /** Another one whenever the chat is closed or started anew. */
  get connectionKey(): unknown {
    return this.connection;
  }

  /** Called once, when the cabinet opens for the first time. */
  start(): void {
    const { events, cabinetEntry } = this;
    events.onLeave().subscribe(() => this.destroy());
    merge(
      cabinetEntry.onEnter,
      events.onSetCompany().pipe(switchMap(() => cabinetEntry.onEnter.pipe(take(1)))),
    ).subscribe(() => void this.connect().catch(logChatEvent));
  }

  /** Starts the chat, unless that is done or under way. Fails where there is no chat for this company. */
  connect(): Promise<void> {
    if (!this.connection) {
      const listeners = new Subscription();
      const started = this.open(listeners).catch((error: unknown) => {
        if (!listeners.closed) {
          this.connection = undefined;
        }
        throw error;
      });
      this.connection = { started, listeners };
    }
    return this.connection.started;
  }

  /** The chat service takes this pair of drafts for "the visitor has read everything". */
  setReadStatus(): void {
    const { chat } = this.phone;
    chat.typing('changeStatus').catch(logChatEvent);
    setTimeout(() => void chat.typing('').catch(logChatEvent), readPause);
  }

  private async open(listeners: Subscription): Promise<void> {
    const { chat } = this.phone;
    if (this.phone.system === 'web' || !(await firstValueFrom(this.checkChatAvailable()))) {
      throw new Error('Чат не доступен');
    }
    const parameters = await firstValueFrom(this.getChatSettings());
    await this.inTurn(async () => (listeners.closed ? undefined : chat.start(parameters)));
    if (listeners.closed) {
      throw new Error('Чат закрыт');
    }
    this.isStarted.set(true);
    // The plug-in is given a listener for typing before it is asked for the count, also while no page shows it.
    listeners.add(chat.operatorTyping.subscribe({ error: logChatEvent }));
    listeners.add(chat.confirmations.subscribe({ next: logChatEvent, error: logChatEvent }));
    listeners.add(
      merge(
        chat.unread,
        chat.unreadCount().catch(() => this.unreadCount()),
      ).subscribe({
        next: (count) => this.unreadCount.set(count),
        error: (error: unknown) => logChatEvent('Не удалось получить непрочитанные сообщения', error),
      }),
    );
  }

  private destroy(): void {
    if (!this.connection) {
      return;
    }
    this.connection.listeners.unsubscribe();
    this.connection = undefined;
    this.isStarted.set(false);
    this.unreadCount.set(0);
    this.inTurn(() => this.phone.chat.close()).catch((error: unknown) =>
      logChatEvent('closeChatByTime', error),
    );
  }

  private checkChatAvailable(): Observable<boolean> {
    const allowed = UserSettings.Instance.Basic.EmployersIdChatAvailable;
    return this.userService
      .getOrganization()
      .pipe(map(({ ExtCorporateRef }) => !allowed || allowed.includes(ExtCorporateRef)));
  }

  private getChatSettings(): Observable<ChatParameters> {
    const { WebChatSettings, WebChatDomain } = UserSettings.Instance.EndPoints;
    return readData(
      this.requests.get<{ employeeInfo?: unknown } | null>(WebChatSettings, { isQuiet: true }),
    ).pipe(
      map((answer) => {
        const sent = new ServerRecord(answer);
        return {
          accountName: WebChatDomain ? `https://${WebChatDomain}/` : sent.text('chatUrl'),
          location: SettingsRegistry.Instance.LocationMP || 'mobile',
          visitorFields: {
            fields: answer?.employeeInfo,
            expires: parseInt(sent.text('expires'), 10),
            hash: sent.text('hash'),
          },
        };
      }),
    );
  }

  private inTurn(step: () => Promise<void>): Promise<void> {
    const result = this.lastTurn.then(step);
    this.lastTurn = result.catch(() => undefined);
    return result;
  }
}

/** Only developers see what the chat does by itself. */
export function logChatEvent(...details: unknown[]): void {
  if (isDevMode()) {
    console.debug(...details);
  }
}
