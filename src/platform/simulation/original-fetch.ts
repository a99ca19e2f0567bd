/** The page's own way out, which Capacitor's script replaces: here it is the network as the phone itself has it. */
export const originalFetch = window.fetch.bind(window);
