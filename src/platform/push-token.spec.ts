/*
 * Holds waitForToken to one rule: an answer, a failure and silence each end in a string.
 */
import { waitForToken } from './push-token';

it.each([
  ['the token', async () => ({ token: 'abc' }), 'abc'],
  ['nothing when the service fails', () => Promise.reject(new Error('SERVICE_NOT_AVAILABLE')), ''],
  ['nothing when the service is silent', () => new Promise<never>(() => undefined), ''],
])('gives %s', async (_, ask, expected) => {
  vi.useFakeTimers();
  const token = waitForToken(ask());
  // Reaches the 5000 ms limit without real waiting.
  await vi.advanceTimersByTimeAsync(5000);
  expect(await token).toBe(expected);
  vi.useRealTimers();
});
