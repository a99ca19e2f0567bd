type Hashes = typeof import('@/core/hashes');

let loaded: Hashes | undefined;

/** The hash functions, which are fetched when they are first needed. */
export async function loadHashes(): Promise<Hashes> {
  return (loaded ??= await import('@/core/hashes'));
}
