/** True in development and test builds: the simulated phone and the page of the kit exist only there. */
declare const DEVELOPER_TOOLS: boolean;

/** Capacitor's half of the bridge in the page: it finds the native half in `window`, and exports nothing. */
declare module '*/native-bridge.js';

/** Brings `inert` to old web views, and exports nothing. */
declare module 'wicg-inert';
