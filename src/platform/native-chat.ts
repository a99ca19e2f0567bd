import { Observable, map, merge, share } from 'rxjs';
import type { Chat, ChatMessage, ChatParameters } from './chat';
import type { PhoneFile } from './phone-parts';

/** Each operation takes its arguments, then what to call on success and on failure. */
type ChatPlugin = Record<string, (...args: unknown[]) => void>;
type Fields = Record<string, unknown>;

/** The chat through the plug-in that a release supplies as `window.ChatPlugin`. */
export class NativeChat implements Chat {
  readonly messages = merge(listen('onMessage'), listen('onFile')).pipe(map(readMessage), share());
  readonly operatorTyping = listen('onTyping').pipe(map((state) => unwrap(state) === true));
  readonly unread = listen('onUnreadByVisitorMessageCount').pipe(map(readCount));
  readonly confirmations = listen('onConfirm');

  async start(parameters: ChatParameters): Promise<void> {
    if (!findPlugin()) {
      throw new Error('Плагин не установлен');
    }
    // The answer may come through either callback.
    const answer = await call('init', parameters).catch((refusal: unknown) => refusal);
    if (fieldsOf(answer)['result'] !== 'Success') {
      throw new Error('Ошибка инициализации чата');
    }
  }

  async close(): Promise<void> {
    if (findPlugin()) {
      await call('close');
    }
  }

  async history(limit: number, offset: number): Promise<ChatMessage[]> {
    return [unwrap(await call('getMessagesHistory', limit, offset)) ?? []].flat().map(readMessage);
  }

  async send(text: string): Promise<ChatMessage> {
    return readMessage(await call('sendMessage', text));
  }

  async sendFile({ uri }: PhoneFile): Promise<void> {
    await call('sendFile', uri);
  }

  async typing(draft: string): Promise<void> {
    await call('typingMessage', draft);
  }

  async unreadCount(): Promise<number> {
    return readCount(await call('getUnreadByVisitorMessageCount'));
  }
}

function findPlugin(): ChatPlugin | undefined {
  return (window as { ChatPlugin?: ChatPlugin }).ChatPlugin;
}

function call(operation: string, ...args: unknown[]): Promise<unknown> {
  return new Promise((resolve, reject) => findPlugin()![operation](...args, resolve, reject));
}

/** The plug-in can't take a listener back; one that was unsubscribed only falls silent. */
function listen(operation: string): Observable<unknown> {
  return new Observable((listener) =>
    findPlugin()?.[operation](
      (event: unknown) => listener.next(event),
      (error: unknown) => listener.error(error),
    ),
  );
}

/** An answer may be a JSON text, also of a JSON text. */
function unwrap(answer: unknown): unknown {
  try {
    return typeof answer === 'string' ? unwrap(JSON.parse(answer)) : answer;
  } catch {
    return answer;
  }
}

function fieldsOf(answer: unknown): Fields {
  return Object(unwrap(answer)) as Fields;
}

function readCount(answer: unknown): number {
  return Number(fieldsOf(answer)['unreadByVisitorMessageCount']) || 0;
}

function readMessage(answer: unknown): ChatMessage {
  const { id, timestamp, text, url, thumbUrl, operator, sender } = fieldsOf(answer);
  const textOf = (value: unknown) => (typeof value === 'string' && value ? value : undefined);
  return {
    id: String(id),
    timestamp: Number(timestamp),
    text: textOf(text),
    url: textOf(url),
    thumbUrl: textOf(thumbUrl),
    operator: operator ? { firstname: textOf(fieldsOf(operator)['firstname']) ?? '' } : undefined,
    sender: textOf(sender),
  };
}
