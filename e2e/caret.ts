import type { Locator } from '@playwright/test';

/** Where the caret stands in a field's text. */
export function caretIn(field: Locator): Promise<string> {
  return field.evaluate(({ value, selectionStart }: HTMLInputElement) => {
    const place = selectionStart ?? 0;
    return `${value.slice(0, place)}|${value.slice(place)}`;
  });
}
