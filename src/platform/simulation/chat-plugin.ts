/*
 * Puts window.ChatPlugin, whose operations report through callbacks, on top of a promise-based
 * ChatService. Operations post to the bank with the current session, while the on... functions for
 * messages, typing and unread counts only add callbacks to the service's lists. Once init has a
 * session, follow polls until close or another init replaces it, and tell passes the news to those
 * lists. A callback registered after an event doesn't get it.
 */
import { originalFetch } from './original-fetch';
import { PhoneFiles, fromUri } from './phone-files';

/** What has happened in the conversation since the last question. */
interface News {
  messages: object[];
  isTyping: boolean;
  unread: number;
}

type Callback = (answer: unknown) => void;

/** Milliseconds between two questions for news. */
const newsInterval = 300;

/** Installs the chat service's plug-in. It talks to the stand-in bank's chat service. */
export function simulateChat(files: PhoneFiles): void {
  const service = new ChatService(files);
  /** The plug-in's operations take their arguments, then what to call on success and on failure. */
  const operation =
    (act: (...args: never[]) => Promise<unknown>) =>
    (...args: unknown[]) => {
      // The last two arguments are the callbacks, and splice leaves the rest:
      // getMessagesHistory(20, 0, answered, failed) calls act with 20 and 0. Callers therefore
      // have to pass both callbacks.
      const [answered, failed] = args.splice(-2) as Callback[];
      act(...(args as never[])).then(answered, failed);
    };
  const listen = (event: keyof ChatService['listeners']) => (heard: Callback) => {
    // Callbacks add up and outlast close; one that is registered twice is called twice for each
    // event.
    service.listeners[event].push(heard);
  };

  const ChatPlugin = {
    init: operation((parameters: object) => service.start(parameters)),
    close: operation(() => service.close()),
    getMessagesHistory: operation((limit: number, offset: number) =>
      service.ask('history', { limit, offset }),
    ),
    sendMessage: operation((text: string) => service.ask('send', { text })),
    sendFile: operation((uri: string) => service.sendFile(uri)),
    typingMessage: operation((draft: string) => service.ask('typing', { draft })),
    getUnreadByVisitorMessageCount: operation(() => service.ask<News>('state').then(toCount)),
    onMessage: listen('message'),
    onFile: () => undefined, // files come as messages, too
    onTyping: listen('typing'),
    onUnreadByVisitorMessageCount: listen('unread'),
    onConfirm: () => undefined,
  };
  Object.assign(window, { ChatPlugin });
}

const toCount = ({ unread }: News) => ({ unreadByVisitorMessageCount: unread });

class ChatService {
  readonly listeners = { message: [] as Callback[], typing: [] as Callback[], unread: [] as Callback[] };
  private session?: string;

  constructor(private readonly files: PhoneFiles) {}

  async start(parameters: object): Promise<object> {
    const { session } = await this.ask<{ session: string }>('start', parameters);
    this.session = session;
    // Not awaited, since the loop lasts as long as the session and would hold back init's success
    // callback.
    void this.follow(session);
    return { result: 'Success' };
  }

  async close(): Promise<void> {
    if (this.session) {
      const closed = this.ask('close');
      // Cleared once the request is on its way with the old session, but before the wait, so that
      // follow ends even if the bank's answer is slow or fails.
      this.session = undefined;
      await closed;
    }
  }

  async sendFile(uri: string): Promise<void> {
    const form = new FormData();
    const path = fromUri(uri);
    form.set('file', this.files.content(path), this.files.describe(path).name);
    await this.ask('upload', form);
  }

  async ask<T>(path: string, content: object = {}): Promise<T> {
    // A form goes as it is, so that fetch can set the multipart boundary.
    const body = content instanceof FormData ? content : JSON.stringify(content);
    const answer = await originalFetch(`/bank/chat/${path}?session=${this.session ?? ''}`, {
      method: 'POST',
      body,
    });
    const data = (await answer.json()) as T & { errorText?: string };
    if (!answer.ok || data.errorText) {
      throw new Error(data.errorText);
    }
    return data;
  }

  private async follow(session: string): Promise<void> {
    // Empty, so the first news of a session reports typing and unread even when they are false and
    // 0. After that only a change is reported, though messages always are.
    let last: Partial<News> = {};
    while (this.session === session) {
      const news = await this.ask<News>('news').catch(() => undefined);
      if (news && this.session === session) {
        news.messages.forEach((message) => this.tell('message', message));
        if (news.isTyping !== last.isTyping) {
          this.tell('typing', news.isTyping);
        }
        if (news.unread !== last.unread) {
          this.tell('unread', toCount(news));
        }
        last = news;
      }
      await new Promise((wake) => setTimeout(wake, newsInterval));
    }
  }

  private tell(event: keyof ChatService['listeners'], news: unknown): void {
    this.listeners[event].forEach((heard) => heard(news));
  }
}
