/** An entry of its own, so that a page can take this block without the other extras. */
export * from './slim-scroll';
