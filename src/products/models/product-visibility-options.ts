/** Which products the user has hidden on this phone. */
export interface ProductVisibilityOptions {
  readonly HiddenProductIds: readonly string[];
}
