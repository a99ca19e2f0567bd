import type { Routes } from '../core/area.ts';

/** What a phone's push service brings. */
export interface Notice {
  title: string;
  body: string;
  type: string;
  /** A one-time code. */
  code?: string;
  id?: string;
  sent_time?: string;
}

/** A phone that gets a user's notices. */
export interface PushDevice {
  login: string;
  token: string;
  name: string;
  platform: string;
}

/** A notice in a user's history. */
export interface SentNotice {
  id: number;
  login: string;
  title: string;
  message: string;
  sendTime: string;
  read: boolean;
  /** The phone has reported it. */
  isDelivered?: boolean;
}

/** The registered phones, the notices on their way to them, and those that were sent. */
export class Notices {
  /** By the id of the phone. */
  readonly devices = new Map<string, PushDevice>();
  /** Newest first. */
  readonly history: SentNotice[] = [];

  private readonly waiting = new Map<string, Notice[]>();

  constructor() {
    const ago = (days: number) => new Date(Date.now() - days * 86_400_000);
    this.record('ivanova', 'Режим работы', 'В праздничные дни платежи принимаются до 16:00.', ago(9)).read =
      true;
    this.record('ivanova', 'Выписка готова', 'Выписка по счёту *4821 за прошлый месяц сформирована.', ago(2));
  }

  /** Sends a notice to all registered phones of a user. */
  notify(login: string, notice: Notice): void {
    const { id, sendTime } = this.record(login, notice.title, notice.body);
    for (const device of this.devices.values()) {
      if (device.login === login) {
        this.queue(device.token, { ...notice, id: `${id}`, sent_time: sendTime });
      }
    }
  }

  /** Sends a notice to one phone, registered or not. */
  send(token: string, notice: Notice): void {
    const device = [...this.devices.values()].find((candidate) => candidate.token === token);
    if (device) {
      this.record(device.login, notice.title, notice.body);
    }
    this.queue(token, notice);
  }

  take(token: string): Notice[] {
    const notices = this.waiting.get(token) ?? [];
    this.waiting.delete(token);
    return notices;
  }

  private queue(token: string, notice: Notice): void {
    this.waiting.set(token, [...(this.waiting.get(token) ?? []), notice]);
  }

  private record(login: string, title: string, message: string, at = new Date()): SentNotice {
    const sendTime = new Date(at.getTime() - at.getTimezoneOffset() * 60_000).toISOString().slice(0, -1);
    const notice = { id: 9_646_800 + this.history.length, login, title, message, sendTime, read: false };
    this.history.unshift(notice);
    return notice;
  }
}

export const notices: Routes = {
  /** Stands in for the push service: the simulated phone asks here. */
  'GET /bank/notices': ({ bank, query }) => bank.get(Notices).take(query.get('token') ?? ''),
};
