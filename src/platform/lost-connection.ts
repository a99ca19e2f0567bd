/** The statuses that a phone's HTTP client gives instead of an answer: no certificate, no host, no network. */
export const lostConnectionStatuses: readonly number[] = [-2, -3, 3, -6];
