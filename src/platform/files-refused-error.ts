/** The user doesn't let the app write into their folders. */
export class FilesRefusedError extends Error {}
