export interface Message {
  to: string;
  text: string;
  sentAt: string;
}

/** An answer that is not simply JSON with status 200. */
export class Answer {
  readonly status: number;
  readonly body: unknown;
  readonly headers: Record<string, string>;

  constructor(status: number, body?: unknown, headers: Record<string, string> = {}) {
    this.status = status;
    this.body = body;
    this.headers = headers;
  }
}

/** A list within an answer, as it is converted from XML: a list of one is that one. */
export function asSent<T>(list: T[]): T[] | T {
  return list.length === 1 ? list[0] : list;
}

/** Thrown by handlers: the bank says no, in a body with `errorCode` and `errorText`. */
export class Refusal extends Error {
  readonly answer: Answer;

  constructor(errorCode: string, errorText?: string, more: Record<string, unknown> = {}, status = 200) {
    super(errorText);
    this.answer = new Answer(status, { errorCode, errorText, ...more });
  }
}

/** Something that the user should know before a document is saved, and may accept. */
export class Warning extends Refusal {
  constructor(warningText: string) {
    super('5001', undefined, { warningText });
  }
}

/** How a test makes the next answers slow, refused or lost. */
export interface Disturbance {
  /** Milliseconds to wait before answering. */
  delay?: number;
  /** Answer with this instead of the real answer. */
  answer?: Answer;
  /** Cut the connection. */
  drop?: boolean;
  /** Let the bank do its work, and only then disturb the answer. */
  afterwards?: boolean;
  /** How many requests it concerns; all of them if left out. */
  times?: number;
}

/** The bank's memory: one instance of each area's records, and the messages it sent. */
export class Bank {
  /** Sent SMS, newest first. */
  readonly messages: Message[] = [];
  onMessage?: (message: Message) => void;

  private readonly records = new Map<unknown, unknown>();
  private readonly disturbances: (Disturbance & { route: string })[] = [];

  /** The records of an area, filled with its first data when first asked for. */
  get<T>(area: new (bank: Bank) => T): T {
    if (!this.records.has(area)) {
      this.records.set(area, new area(this));
    }
    return this.records.get(area) as T;
  }

  sms(to: string, text: string): void {
    const message = { to, text, sentAt: new Date().toISOString() };
    this.messages.unshift(message);
    this.onMessage?.(message);
  }

  /** Disturbs the requests whose "METHOD path?query" begins like this, until the returned function is called. */
  disturb(route: string, disturbance: Disturbance): () => void {
    const entry = { route, ...disturbance };
    this.disturbances.unshift(entry);
    return () => this.forget(entry);
  }

  takeDisturbance(route: string): Disturbance | undefined {
    const entry = this.disturbances.find((candidate) => route.startsWith(candidate.route));
    if (entry?.times !== undefined && --entry.times <= 0) {
      this.forget(entry);
    }
    return entry;
  }

  private forget(entry: Disturbance & { route: string }): void {
    const index = this.disturbances.indexOf(entry);
    if (index >= 0) {
      this.disturbances.splice(index, 1);
    }
  }
}
