import { FileOpener } from '@capacitor-community/file-opener';
import { FileTransfer, ProgressStatus } from '@capacitor/file-transfer';
import { FileViewer } from '@capacitor/file-viewer';
import { Directory, Filesystem } from '@capacitor/filesystem';
import type { StatOptions } from '@capacitor/filesystem';
import { Observable, defer, filter, map, merge, takeWhile } from 'rxjs';
import { FilesRefusedError } from './files-refused-error';
import { listen } from './listen';
import type { Download, Files } from './phone-parts';
import { toBase64 } from './to-base64';

/** Stored and downloaded files lie in a folder of their own: the web view keeps its files in the cache, too. */
const storedFiles = { path: 'files', directory: Directory.Cache, recursive: true };
const placeOf = (name: string) => ({ ...storedFiles, path: `${storedFiles.path}/${name}` });

/** The plug-in's code for a user who was asked and said no. */
const refusedByUser = 'OS-PLUG-FILE-0007';

/** How many names that look free are tried for a file that the user saves. */
const mostTries = 10;

export const nativeFiles: Files = {
  download: (url, name) => downloadFile(url, name),
  store: async (name, content) => {
    const data = await toBase64(content);
    const { uri } = await Filesystem.writeFile({ ...placeOf(name), data });
    return { name, path: name, uri };
  },
  find: (name) =>
    Filesystem.stat(placeOf(name)).then(
      ({ uri }) => ({ name, path: name, uri }),
      () => undefined,
    ),
  save: async ({ name }, folder) => {
    await Filesystem.mkdir({ path: folder, directory: Directory.Documents, recursive: true }).catch(
      ({ code }: { code?: string }) => {
        // Up to Android 10 this asks the user; any other failure means that the folder is there already.
        if (code === refusedByUser) {
          throw new FilesRefusedError();
        }
      },
    );
    const copy = await copyToDocuments(name, folder);
    return { ...copy, path: `Documents/${folder}/${copy.name}` };
  },
  open: ({ uri }, contentType) =>
    contentType
      ? FileOpener.open({ filePath: uri, contentType })
      : FileViewer.openDocumentFromLocalPath({ path: uri }),
  clear: () => Filesystem.rmdir(storedFiles).catch(() => undefined), // nothing was stored yet
};

/**
 * Statements of one period have one name, whichever account they are of, so a copy gets the next free one, as
 * "выписка(2).pdf". From Android 11 on, a file that the app saved before it was installed anew belongs to nobody: it can't be
 * seen, and its name looks free until the copy is refused.
 */
async function copyToDocuments(stored: string, folder: string): Promise<{ name: string; uri: string }> {
  // By its address alone, Android 11 and 12 might give a file only with a right that the app doesn't have.
  const { path: from, directory } = placeOf(stored);
  const nameOf = (number: number) => (number === 1 ? stored : stored.replace(/(\.\w+)?$/, `(${number})$1`));
  const toDirectory = Directory.Documents;
  let number = 1;
  for (let tries = 1; ; tries++) {
    while (await isThere({ path: `${folder}/${nameOf(number)}`, directory: toDirectory })) {
      number++;
    }
    try {
      const name = nameOf(number);
      const { uri } = await Filesystem.copy({ from, directory, to: `${folder}/${name}`, toDirectory });
      return { name, uri };
    } catch (error) {
      if (tries === mostTries) {
        throw error;
      }
    }
    // A former install may have left many.
    number *= 2;
  }
}

function isThere(place: StatOptions): Promise<boolean> {
  return Filesystem.stat(place).then(
    () => true,
    () => false,
  );
}

function downloadFile(url: string, name: string): Observable<Download> {
  const progress = listen<ProgressStatus>((heard) => FileTransfer.addListener('progress', heard)).pipe(
    filter((status) => status.url === url),
    map(({ bytes, contentLength, lengthComputable }) => ({
      loaded: bytes,
      total: lengthComputable ? contentLength : 0,
    })),
  );
  const file = defer(async (): Promise<Download> => {
    await Filesystem.mkdir(storedFiles).catch(() => undefined); // it is there already
    const { uri } = await Filesystem.getUri(placeOf(name));
    await FileTransfer.downloadFile({ url, path: uri, progress: true });
    const { size } = await Filesystem.stat(placeOf(name));
    return { loaded: size, total: size, file: { name, path: name, uri } };
  });
  return merge(progress, file).pipe(takeWhile((download: Download) => !download.file, true));
}
