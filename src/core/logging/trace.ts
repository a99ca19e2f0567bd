import { LogLevel, LoggerOptions } from './logger-options';

/** A plain console line for developers, whose settings ask for the debug level. A release contains none. */
export function trace(line: string): void {
  if (DEVELOPER_TOOLS && LoggerOptions.Instance.MinimumLogLevel === LogLevel.Debug) {
    console.log(line);
  }
}
