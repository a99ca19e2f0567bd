/*
 * Checks how values survive the trip through the secure store and how the phone's failure messages
 * become error types, with a memory store or a failing `open` in the phone's place.
 */
import { TestBed } from '@angular/core/testing';
import { MemoryStore } from '@/platform';
import { provideTestPhone } from '@/testing';
import { InsecureDeviceError, lacksScreenLock } from './insecure-device-error';
import { SecureStorageService } from './secure-storage-service';

function storageOver(open: () => Promise<MemoryStore>): SecureStorageService {
  TestBed.configureTestingModule({ providers: [provideTestPhone({ secureStorage: { open } })] });
  return TestBed.inject(SecureStorageService);
}

it('gives values back as they were, and a text that is no JSON unchanged', async () => {
  const store = new MemoryStore();
  const storage = storageOver(async () => store);
  // Written past the service, which would have stored the text as JSON with quotes.
  await store.set('raw', 'test');
  await storage.set('list', ['1', 2]);
  expect(await Promise.all(['raw', 'list', 'none'].map((key) => storage.get(key)))).toEqual([
    'test',
    ['1', 2],
    null,
  ]);
  await storage.remove('raw');
  expect([await storage.has('raw'), await storage.has('list')]).toEqual([false, true]);
});

// Only the exact first message asks for a screen lock; the second is recognised by a part of its
// text, and the third becomes a plain `ErrorModel`.
it.each([
  ['Device is not secure', true, true],
  ['Failure in SecureStorage.get()', true, false],
  ['Keychain is busy', false, false],
])('tells the failure "%s" apart', async (message, isInsecure, needsScreenLock) => {
  // Turns the rejection into a value; if `get` succeeded, null would fail the next check.
  const error: unknown = await storageOver(() => Promise.reject(new Error(message)))
    .get('key')
    .catch((failure: unknown) => failure);
  expect(error).toMatchObject({ ErrorText: message });
  expect([error instanceof InsecureDeviceError, lacksScreenLock(error)]).toEqual([
    isInsecure,
    needsScreenLock,
  ]);
});
