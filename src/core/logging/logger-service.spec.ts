import { applySettings } from '@/core/settings';
import { LogLevel, LoggerService } from '.';

it('writes from the configured level on, and nothing without settings', () => {
  const write = vi.spyOn(console, 'log').mockReturnValue();
  const logger = new LoggerService();
  logger.error('lost');
  applySettings({
    logger: { minimumLogLevel: LogLevel.Warning, logTargets: { console: { logLevel: LogLevel.Debug } } },
  });
  logger.write(LogLevel.Info, 'lost, too');
  logger.error('failed', 1, 2);
  expect(write.mock.calls).toEqual([['[APP][ERROR]: ', 'failed', 1, 2]]);
  write.mockRestore();
});
