/**
 * Some browsers freeze a page that the user leaves, and show it again after "Back" with its fields emptied, though the
 * app still holds what was typed. Then what is seen isn't what would be sent, so the app starts anew.
 */
export function startAnewAfterFreeze(): void {
  addEventListener('pageshow', ({ persisted }) => persisted && location.reload());
}
