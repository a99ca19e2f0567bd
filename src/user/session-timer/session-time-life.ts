import { toNumber } from '@/core/utilities';

/** How long the bank lets a session rest, in milliseconds; 0 where it says nothing readable. */
export class SessionTimeLife {
  TimeLife = 0;
  /** How long before the end the user is warned. */
  SessionMinTime = 0;

  /** The bank gives seconds, under names that begin differently from one installation to the next. */
  constructor(properties?: object | null) {
    for (const [name, value] of Object.entries(properties ?? {})) {
      if (name.includes('MAX_INACTIVE_INTERVAL')) {
        this.TimeLife = toNumber(value) * 1000;
      }
      if (name.includes('TIMEOUT_EXPIRE_MESSAGE_SHOWTIME')) {
        this.SessionMinTime = toNumber(value) * 1000;
      }
    }
  }

  SetTimeLife(seconds: unknown): void {
    if (typeof seconds === 'number' || typeof seconds === 'string') {
      this.TimeLife = toNumber(seconds) * 1000;
    }
  }
}
