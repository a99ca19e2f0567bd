import { version } from '../../../package.json';

/** This app's version, as users and the update check see it. */
export const VERSION = version;
