/** Milliseconds for the push service to answer. */
const longestWait = 5000;

/** The token that the push service gives; empty when it fails or is silent, for it may be asked again. */
export function waitForToken(answer: Promise<{ token: string }>): Promise<string> {
  const silence = new Promise<string>((resolve) => setTimeout(resolve, longestWait, ''));
  return Promise.race([
    answer.then(
      ({ token }) => token,
      () => '',
    ),
    silence,
  ]);
}
