import { Injectable, inject } from '@angular/core';
import { LOG_TARGETS, LogTarget } from './log-target';
import { LogLevel, LoggerOptions } from './logger-options';

/** Writes to the targets that the settings name; without the section "logger" it is silent. */
@Injectable({ providedIn: 'root' })
export class LoggerService {
  private readonly available = inject(LOG_TARGETS);
  private active: LogTarget[] = [];
  private minimum = LogLevel.Silent;

  constructor() {
    this.setupLogger();
  }

  /** Reads the settings; call it again after they have changed. */
  setupLogger(): void {
    const { MinimumLogLevel, LogTargets } = LoggerOptions.Instance;
    this.minimum = MinimumLogLevel;
    this.active = [];
    for (const target of this.available) {
      const config = LogTargets[target.Name.toLowerCase()];
      if (config && config.logLevel !== LogLevel.Silent) {
        target.setupLogTarget(config);
        this.active.push(target);
      }
    }
  }

  error(message: string, ...values: unknown[]): void {
    this.write(LogLevel.Error, message, ...values);
  }

  write(level: LogLevel, message: string, ...values: unknown[]): void {
    if (this.minimum !== LogLevel.Silent && level >= this.minimum) {
      this.active.forEach((target) => target.write(level, message, ...values));
    }
  }
}
