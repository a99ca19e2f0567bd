/** Registers what the rest of the cabinet needs of this feature. It loads no page. */
export function joinCabinet(): void {}
