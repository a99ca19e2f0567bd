/** Keeps a screen event to the element that took it: no default action, no listeners further up. */
export function stopEvent(event: unknown): void {
  if (event instanceof Event) {
    event.preventDefault();
    event.stopPropagation();
  }
}
