import { randomInt } from 'node:crypto';
import type { Bank } from '../bank.ts';

/** A code that the bank sent by SMS and waits for: it lives for a while and bears few mistakes. */
export class SentCode {
  /** Seconds that a code lives. */
  static readonly life = 180;

  attemptsLeft = 3;
  private readonly code = String(randomInt(1_000_000)).padStart(6, '0');
  private readonly expires = Date.now() + SentCode.life * 1000;

  constructor(bank: Bank, phone: string, text: (code: string) => string) {
    bank.sms(phone, text(this.code));
  }

  /** Whether this is the code; it serves once, and a wrong one costs an attempt. */
  accept(code: unknown): boolean {
    const right = this.attemptsLeft > 0 && Date.now() < this.expires && code === this.code;
    this.attemptsLeft = right ? 0 : Math.max(0, this.attemptsLeft - 1);
    return right;
  }
}
