import { merged, settings, truthy } from '@/core/settings';

export enum LogLevel {
  Debug = 1,
  Info,
  Warning,
  Error,
  Fatal,
  /** As a minimum it switches writing off. */
  Silent,
}

interface LogTarget {
  logLevel: LogLevel;
  settings?: { logPrefix?: string };
}

export const LoggerOptions = settings('logger', {
  MinimumLogLevel: truthy(LogLevel.Silent),
  LogTargets: merged<{ console?: LogTarget }>({}),
});
