// The hash functions are large and nobody needs them before the login: what the start loads asks `loadHashes`.
export * from './salted-hash';
