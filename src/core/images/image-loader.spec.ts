/*
 * Runs `ImageLoader` with its cache against folders held by the test and a stubbed `FileSource`.
 * `loaderOf` sets the config and then creates the loader, as a phone with `folders` or as a
 * browser without them. `fetch` plays the server, so its call count tells whether a picture came
 * from the cache, and `kept` reads back which files are left.
 */
import { TestBed } from '@angular/core/testing';
import { Observable, Subject, of, throwError } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { ErrorModel } from '@/core/http';
import { TestCacheFolders, provideTestPhone } from '@/testing';
import { FileSource } from '../files/file-source';
import { cacheFileName } from './cache-file-name';
import { ImageLoader, ImageLoaderConfig } from '.';

const folder = 'image-loader-cache';
/**
 * Four bytes long: the size limit and the base64 text expected below depend on it.
 */
const picture = new Blob(['1234'], { type: 'image/png' });
const fetch = vi.fn<(url: string) => Observable<Blob>>();
let folders: TestCacheFolders;

const kept = async () => (await folders.list(folder)).map(({ name }) => name);
const logOut = () => TestBed.inject(GlobalEventService).triggerEvent({ type: 'Unauthorization' });

function loaderOf(config: Partial<ImageLoaderConfig> = {}, isPhone = true): ImageLoader {
  TestBed.configureTestingModule({
    providers: [
      provideTestPhone({ cacheFolders: isPhone ? folders : undefined }),
      { provide: FileSource, useValue: { fetch } },
    ],
  });
  Object.assign(TestBed.inject(ImageLoaderConfig), config);
  return TestBed.inject(ImageLoader);
}

beforeEach(() => {
  folders = new TestCacheFolders();
  fetch.mockReset().mockReturnValue(of(picture));
});
afterEach(() => vi.restoreAllMocks());

// "a" has the code 97, so its hash is 0 * 31 + 97 = 97, and without an extension it gets the
// fallback. Dots in the query don't count, because only the path is searched. The hash is signed,
// hence the optional minus.
it.each([
  ['a', /^97\.jpg$/],
  ['https://bank.test/card.png?v=1.2/../x', /^-?\d+\.png$/],
  ['https://bank.test/cards/7', /^-?\d+\.jpg$/],
])('names the file of %s', (url, expected) => {
  const config = Object.assign(new ImageLoaderConfig(), { fileNameCachedWithExtension: true });
  expect(cacheFileName(url, config)).toMatch(expected);
});

it('fetches a picture once, and keeps no failure', async () => {
  const loader = loaderOf({ imageReturnType: 'base64' });
  fetch.mockReturnValueOnce(throwError(() => ErrorModel.create('Нет картинки')));
  await expect(loader.getImagePath('a')).rejects.toMatchObject({ ErrorText: 'Нет картинки' });
  await expect(loader.getImagePath('')).rejects.toThrow('пустой или недопустимый');

  await Promise.all([loader.preload('a'), loader.getImagePath('a')]);
  expect(await loader.getImagePath('a')).toBe('data:*/*;base64,MTIzNA==');
  // One call failed, and one served both `preload` and `getImagePath`. The empty address is
  // refused before any fetch, and the last request finds the file.
  expect(fetch).toHaveBeenCalledTimes(2);
});

it('deletes what is too old, and then the oldest until the rest fits', async () => {
  const now = vi.spyOn(Date, 'now');
  for (const [name, time] of Object.entries({ stale: 0, older: 5000, newer: 6000 })) {
    now.mockReturnValue(time);
    await folders.write(folder, name, picture);
  }
  // The clock still stands at 6000, so "stale" is 6000 ms old and goes, while "older" at 1000 ms
  // stays. The new picture brings the total to 12 bytes, over the limit of 8, so "older" goes too.
  await loaderOf({ maxCacheAge: 2000, maxCacheSize: 8 }).getImagePath('a');
  expect(await kept()).toEqual(['97', 'newer']);
});

it('lets pictures wait for their turn, and keeps none after the logout', async () => {
  const loader = loaderOf({ concurrency: 2 });
  await loader.getImagePath('a');
  const answer = new Subject<Blob>();
  fetch.mockClear().mockReturnValue(answer);
  const paths = Promise.allSettled(['b', 'c', 'd'].map((url) => loader.getImagePath(url)));
  await vi.waitFor(() => expect(fetch.mock.calls.flat()).toEqual(['b', 'c']));

  logOut();
  // This one answer reaches both "b" and "c", which then fail the user check. Their end gives "d"
  // its turn, but it fails the same check before fetching, so the count stays at 2.
  answer.next(picture);
  expect((await paths).map(({ status }) => status)).toEqual(['rejected', 'rejected', 'rejected']);
  expect(fetch).toHaveBeenCalledTimes(2);
  expect(await kept()).toEqual([]);
});

it('in a browser releases an address only when its listener or its user has left', async () => {
  vi.spyOn(URL, 'createObjectURL').mockReturnValueOnce('blob:path').mockReturnValueOnce('blob:lent');
  const release = vi.spyOn(URL, 'revokeObjectURL').mockReturnValue();
  const loader = loaderOf({}, false);
  expect(await loader.getImagePath('a')).toBe('blob:path');
  const listening = loader.getImageUrl('b').subscribe();
  expect(release).not.toHaveBeenCalled();
  listening.unsubscribe();
  logOut();
  expect(release.mock.calls.flat()).toEqual(['blob:lent', 'blob:path']);

  fetch.mockReturnValue(throwError(() => ErrorModel.create('Нет картинки')));
  expect(await loader.getImagePath('c')).toBeUndefined();
});
