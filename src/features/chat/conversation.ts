import { uniqueBy } from '@/core/utilities';
import type { ChatMessage } from '@/platform';

/** One line for each id, oldest first. What is on the screen is newer than the history's copy of it. */
export function withHistory(shown: readonly ChatMessage[], history: readonly ChatMessage[]): ChatMessage[] {
  const known = new Set(shown.map(({ id }) => id));
  const earlier = uniqueBy(history, ({ id }) => id).filter(({ id }) => !known.has(id));
  return [...shown, ...earlier].sort((one, other) => one.timestamp - other.timestamp);
}

/** A message takes the place of the one with its id, or goes to the end. */
export function withMessage(shown: readonly ChatMessage[], message: ChatMessage): ChatMessage[] {
  return shown.some(({ id }) => id === message.id)
    ? shown.map((line) =>
        line.id === message.id ? { ...message, sender: message.sender ?? line.sender } : line,
      )
    : [...shown, message];
}
