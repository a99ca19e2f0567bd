import { createHmac, randomUUID } from 'node:crypto';
import { Refusal } from '../bank.ts';

export interface ChatMessage {
  id: string;
  timestamp: number;
  text: string;
  url?: string;
  thumbUrl?: string;
  operator?: { firstname: string };
  sender?: string;
}

/** Who chats, as the bank tells it to the chat service. */
export interface Visitor {
  login: string;
  companyId: string;
  name: string;
}

/** Milliseconds for which the operator types an answer. */
const typingTime = 1500;

/** What one user of one company and the operators have written, oldest first. */
export class Conversation {
  readonly messages: ChatMessage[] = [];
  unread = 0;
  /** Without it the operator is silent until a test lets them `answer`. */
  answersItself = true;

  private answerAt?: number;

  get isTyping(): boolean {
    return this.answerAt !== undefined;
  }

  /** Takes a message of the visitor. The operator begins to type. */
  write(message: Pick<ChatMessage, 'text' | 'sender' | 'url' | 'thumbUrl'>): ChatMessage {
    this.answerAt = this.answersItself ? Date.now() + typingTime : Infinity;
    return this.add(message);
  }

  answer(text: string): void {
    this.answerAt = undefined;
    this.unread++;
    this.add({ text, operator: { firstname: 'Ольга' } });
  }

  /** Lets the operator finish, if the time has come. */
  catchUp(): void {
    if (this.answerAt !== undefined && this.answerAt <= Date.now()) {
      this.answer('Здравствуйте! Мы получили ваше сообщение и скоро вернёмся с ответом.');
    }
  }

  private add(fields: Omit<ChatMessage, 'id' | 'timestamp'>): ChatMessage {
    const message = { ...fields, id: randomUUID(), timestamp: Date.now() };
    this.messages.push(message);
    return message;
  }
}

/** An open connection of a phone. */
interface Session {
  visitor: Visitor;
  conversation: Conversation;
  /** How many of the conversation's messages it has been told of, or has as history. */
  told: number;
}

/** The outside chat service, which believes only what the bank has signed. */
export class Conversations {
  readonly sessions = new Map<string, Session>();
  readonly files = new Map<string, { name: string; content: Buffer }>();

  private readonly all = new Map<string, Conversation>();
  private readonly secret = randomUUID();

  of(login: string, companyId: string): Conversation {
    const key = `${login} ${companyId}`;
    const conversation = this.all.get(key) ?? new Conversation();
    this.all.set(key, conversation);
    return conversation;
  }

  sign(visitor: Visitor, expires: number): string {
    return createHmac('sha256', this.secret)
      .update(JSON.stringify([visitor, expires]))
      .digest('hex');
  }

  /** Gives the name of the new session. `expires` counts seconds since 1970. */
  open({ fields, expires, hash }: { fields: Visitor; expires: number; hash: string }): string {
    if (hash !== this.sign(fields, expires) || expires * 1000 < Date.now()) {
      throw new Refusal('403', 'Данные посетителя не подтверждены', {}, 403);
    }
    const name = randomUUID();
    const conversation = this.of(fields.login, fields.companyId);
    this.sessions.set(name, { visitor: fields, conversation, told: conversation.messages.length });
    return name;
  }

  session(name: string | null): Session {
    const session = this.sessions.get(name ?? '');
    if (!session) {
      throw new Refusal('403', 'Чат закрыт', {}, 403);
    }
    session.conversation.catchUp();
    return session;
  }
}
