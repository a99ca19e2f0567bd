/** The phone has no screen lock and so no place to keep secrets. */
export class InsecureDeviceError extends Error {}
