/*
 * Runs a chat over HTTP requests to the bank: the public methods post through ask, while listen
 * polls for news from start until the session ends or changes. A successful poll passes its
 * messages on one by one, then feeds the private news subject from which operatorTyping and unread
 * are derived. Requests carry the session that start stored, so start comes first; before it they
 * carry an empty one.
 */
import { EMPTY, Subject, distinctUntilChanged, map } from 'rxjs';
import type { Chat, ChatMessage, ChatParameters } from './chat';
import type { PhoneFile } from './phone-parts';

/** What has happened in the conversation since the last question. */
interface News {
  messages: ChatMessage[];
  isTyping: boolean;
  unread: number;
}

/** Milliseconds between two questions for news. */
const newsInterval = 300;

/** The chat of the simulated phone: it talks to the stand-in bank's chat service. */
export class SimulatedChat implements Chat {
  private readonly news = new Subject<News>();
  private session?: string;

  /**
   * A Subject replays nothing, so whoever subscribes late has to get earlier messages through
   * history.
   */
  readonly messages = new Subject<ChatMessage>();
  readonly operatorTyping = this.news.pipe(
    map(({ isTyping }) => isTyping),
    distinctUntilChanged(),
  );
  readonly unread = this.news.pipe(
    map(({ unread }) => unread),
    distinctUntilChanged(),
  );
  readonly confirmations = EMPTY;

  async start(parameters: ChatParameters): Promise<void> {
    const { session } = await this.ask<{ session: string }>('start', parameters);
    this.session = session;
    void this.listen(session);
  }

  async close(): Promise<void> {
    if (!this.session) {
      return;
    }
    const closed = this.ask('close');
    // The close request already has the session in its address, because ask runs synchronously up
    // to its fetch. Clearing it before the wait lets listen stop without the bank's answer.
    this.session = undefined;
    await closed;
  }

  history(limit: number, offset: number): Promise<ChatMessage[]> {
    return this.ask('history', { limit, offset });
  }

  send(text: string): Promise<ChatMessage> {
    return this.ask('send', { text });
  }

  async sendFile({ name, uri }: PhoneFile): Promise<void> {
    const form = new FormData();
    form.set('file', await (await fetch(uri)).blob(), name);
    await this.ask('upload', form);
  }

  async typing(draft: string): Promise<void> {
    await this.ask('typing', { draft });
  }

  unreadCount(): Promise<number> {
    return this.ask<News>('state').then(({ unread }) => unread);
  }

  private async listen(session: string): Promise<void> {
    while (this.session === session) {
      const news = await this.ask<News>('news').catch(() => undefined);
      // The session may have ended while the question was under way; its late news is then
      // dropped.
      if (news && this.session === session) {
        news.messages.forEach((message) => this.messages.next(message));
        this.news.next(news);
      }
      await new Promise((wake) => setTimeout(wake, newsInterval));
    }
  }

  private async ask<T>(path: string, content: object = {}): Promise<T> {
    const body = content instanceof FormData ? content : JSON.stringify(content);
    const answer = await fetch(`/bank/chat/${path}?session=${this.session ?? ''}`, { method: 'POST', body });
    const data = (await answer.json()) as T & { errorText?: string };
    if (!answer.ok || data.errorText) {
      throw new Error(data.errorText);
    }
    return data;
  }
}
