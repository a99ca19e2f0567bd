import { inject, isDevMode } from '@angular/core';
import { LogLevel, LoggerService } from '@/core/logging';

/** Tells a developer how far PayControl came. Never give it a key, a password, a push token or a code. */
export class Diagnostics {
  private readonly logger = inject(LoggerService);

  note(line: string, ...values: unknown[]): void {
    if (isDevMode()) {
      this.logger.write(LogLevel.Debug, line, ...values);
    }
  }

  /** Notes how the work ended, and ends as it does. */
  async follow<T>(work: Promise<T>, success: string, failure: string): Promise<T> {
    try {
      const result = await work;
      this.note(success);
      return result;
    } catch (error) {
      this.note(failure, describeFailure(error));
      throw error;
    }
  }
}

/** Only the words of a failure: the request that failed may carry a code. */
export function describeFailure(error: unknown): string {
  const { message, ErrorText } = (error ?? {}) as { message?: string; ErrorText?: string };
  return typeof error === 'string' ? error : (message ?? ErrorText ?? '');
}
