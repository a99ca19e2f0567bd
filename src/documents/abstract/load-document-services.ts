import { InjectionToken } from '@angular/core';

/**
 * Loads what signs, confirms and keeps templates. Every page but the main one opens with these at hand; whatever acts on
 * documents from the main page waits for this first.
 */
export const loadDocumentServices = new InjectionToken<() => Promise<true>>('loadDocumentServices', {
  factory: () => () => Promise.resolve(true),
});
