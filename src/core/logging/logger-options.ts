import { settings, truthy } from '@/core/settings';

export enum LogLevel {
  Debug = 1,
  Info,
  Warning,
  Error,
  Fatal,
  /** As the minimum level, it switches logging off. */
  Silent,
}

export interface LogTargetConfig {
  logLevel: LogLevel;
  settings?: { logPrefix?: string };
}

export const LoggerOptions = settings('logger', {
  MinimumLogLevel: truthy(LogLevel.Silent),
  /** By the target's name in lower case. */
  LogTargets: truthy<Readonly<Partial<Record<string, LogTargetConfig>>>>({}),
});
