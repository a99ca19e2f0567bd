import { Injectable } from '@angular/core';
import { LogLevel, LoggerOptions } from './logger-options';

/** Writes to the console what the settings ask for; without the section "logger" it is silent. */
@Injectable({ providedIn: 'root' })
export class LoggerService {
  error(message: string, ...values: unknown[]): void {
    this.write(LogLevel.Error, message, ...values);
  }

  write(level: LogLevel, message: string, ...values: unknown[]): void {
    const { MinimumLogLevel, LogTargets } = LoggerOptions.Instance;
    const { logLevel = LogLevel.Silent, settings } = LogTargets.console ?? {};
    const minimum = Math.max(MinimumLogLevel, logLevel);
    if (minimum < LogLevel.Silent && level >= minimum) {
      const header = `[${settings?.logPrefix || 'APP'}][${LogLevel[level].toUpperCase()}]: `;
      console.log(header, message, ...values);
    }
  }
}
