/*
 * Checks which entries pass the logger's minimum level and which targets the settings switch on.
 */
import { TestBed } from '@angular/core/testing';
import { applySettings } from '@/core/settings';
import { LOG_TARGETS, LogLevel, LoggerService } from '.';

it('writes from the configured level on, and nothing without settings', () => {
  const write = vi.spyOn(console, 'log').mockReturnValue();
  const logger = TestBed.inject(LoggerService);
  logger.error('lost');
  applySettings({
    logger: { minimumLogLevel: LogLevel.Warning, logTargets: { console: { logLevel: LogLevel.Debug } } },
  });
  // The constructor has already read the empty settings, so without this call the logger would
  // stay silent. Info (2) is then below Warning (3), although the console itself would accept it.
  logger.setupLogger();
  logger.write(LogLevel.Info, 'lost, too');
  logger.error('failed', 1, 2);
  expect(write.mock.calls).toEqual([['[APP][ERROR]: ', 'failed', 1, 2]]);
  write.mockRestore();
});

it.each([
  ['file', LogLevel.Debug, 1],
  ['file', LogLevel.Silent, 0],
  ['File', LogLevel.Debug, 0],
])('gives a further target, configured as "%s" at level %i, %i entries', (name, logLevel, count) => {
  const file = { Name: 'File', setupLogTarget: vi.fn(), write: vi.fn() };
  applySettings({ logger: { minimumLogLevel: LogLevel.Debug, logTargets: { [name]: { logLevel } } } });
  TestBed.configureTestingModule({ providers: [{ provide: LOG_TARGETS, useValue: [file] }] });
  // Created only after `applySettings`, as the constructor picks the targets. "File" is looked up
  // as "file", so a key with a capital is not found.
  TestBed.inject(LoggerService).error('failed');
  expect(file.write).toHaveBeenCalledTimes(count);
});
