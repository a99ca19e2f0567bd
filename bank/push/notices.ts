import type { Routes } from '../core/area.ts';

/** What a phone's push service brings. */
export interface Notice {
  title: string;
  body: string;
  type: string;
}

/** Push notices on their way, by the token of the phone. */
export class Notices {
  private readonly waiting = new Map<string, Notice[]>();

  send(token: string, notice: Notice): void {
    this.waiting.set(token, [...(this.waiting.get(token) ?? []), notice]);
  }

  take(token: string): Notice[] {
    const notices = this.waiting.get(token) ?? [];
    this.waiting.delete(token);
    return notices;
  }
}

export const notices: Routes = {
  /** Stands in for the push service: the simulated phone asks here. */
  'GET /bank/notices': ({ bank, query }) => bank.get(Notices).take(query.get('token') ?? ''),
};
