import { EMPTY, Observable } from 'rxjs';
import type { PhoneFile } from './phone-parts';

/** The conversation with the bank's operators, which an outside chat service carries. */
export interface Chat {
  /** Connects the visitor. Fails where there is no chat. */
  start(parameters: ChatParameters): Promise<void>;
  close(): Promise<void>;
  history(limit: number, offset: number): Promise<ChatMessage[]>;
  /** Gives the message as the service has taken it. */
  send(text: string): Promise<ChatMessage>;
  /** The file comes from `files.store`. */
  sendFile(file: PhoneFile): Promise<void>;
  /** Shows the operator what the visitor is typing. "changeStatus" and, 300 ms later, "" mark the messages as read. */
  typing(draft: string): Promise<void>;
  unreadCount(): Promise<number>;
  /** New messages and files; one with a known id replaces the former. */
  readonly messages: Observable<ChatMessage>;
  readonly operatorTyping: Observable<boolean>;
  /** The number of unread messages, each time it changes. */
  readonly unread: Observable<number>;
  /** The service's receipts, of use only in a log. */
  readonly confirmations: Observable<unknown>;
}

export interface ChatParameters {
  accountName: string;
  location: string;
  /** Who the visitor is, as the bank has signed it. */
  visitorFields: { fields: unknown; expires: number; hash: string };
}

export interface ChatMessage {
  id: string;
  /** Milliseconds since 1970. */
  timestamp: number;
  /** Of a file: its name. */
  text?: string;
  url?: string;
  thumbUrl?: string;
  operator?: { firstname: string };
  /** The visitor's name, on the visitor's messages. */
  sender?: string;
}

const refuse = () => Promise.reject(new Error('There is no chat here'));

/** Where there is no chat service: it doesn't start, and nothing is ever heard of it. */
export const noChat: Chat = {
  start: refuse,
  close: () => Promise.resolve(),
  history: refuse,
  send: refuse,
  sendFile: refuse,
  typing: refuse,
  unreadCount: refuse,
  messages: EMPTY,
  operatorTyping: EMPTY,
  unread: EMPTY,
  confirmations: EMPTY,
};
