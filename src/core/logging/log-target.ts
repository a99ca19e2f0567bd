/*
 * Defines what the logger needs from a target, and supplies the console as the default one.
 * `setupLogTarget` has to run before `write`, since the console target starts out silent.
 */
import { InjectionToken } from '@angular/core';
import { LogLevel, LogTargetConfig } from './logger-options';

/** A place to which the log is written. */
export abstract class LogTarget {
  abstract readonly Name: string;
  abstract setupLogTarget(config: LogTargetConfig): void;
  abstract write(level: LogLevel, message: string, ...values: unknown[]): void;
}

export class ConsoleLogTarget implements LogTarget {
  readonly Name = 'console';

  private minimum = LogLevel.Silent;
  private prefix?: string;

  setupLogTarget({ logLevel, settings }: LogTargetConfig): void {
    this.minimum = logLevel;
    // Settings without a prefix reset it, so entries begin with "APP" again; a config without
    // settings keeps the earlier prefix.
    this.prefix = settings ? settings.logPrefix : this.prefix;
  }

  write(level: LogLevel, message: string, ...values: unknown[]): void {
    if (level >= this.minimum) {
      console.log(`[${this.prefix || 'APP'}][${LogLevel[level].toUpperCase()}]: `, message, ...values);
    }
  }
}

/** The targets among which the settings choose. */
export const LOG_TARGETS = new InjectionToken<readonly LogTarget[]>('LOG_TARGETS', {
  providedIn: 'root',
  factory: () => [new ConsoleLogTarget()],
});
