/** Why the phone didn't check a finger or a face. */
export class BiometricsError extends Error {
  constructor(
    readonly code:
      'BIOMETRIC_UNAVAILABLE' | 'BIOMETRIC_NOT_ENROLLED' | 'BIOMETRIC_LOCKED_OUT' | 'BIOMETRIC_DISMISSED',
    message = '',
  ) {
    super(message);
  }
}

/** The phone could check a finger or a face, but knows none. */
export function isNotEnrolled(error: unknown): boolean {
  return error instanceof BiometricsError && error.code === 'BIOMETRIC_NOT_ENROLLED';
}
