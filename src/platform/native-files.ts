import { FileOpener } from '@capacitor-community/file-opener';
import { FileTransfer, ProgressStatus } from '@capacitor/file-transfer';
import { FileViewer } from '@capacitor/file-viewer';
import { Directory, Filesystem } from '@capacitor/filesystem';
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

/** How many names are tried for a file that the user saves. */
const mostNames = 10;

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
 * From Android 11 on, a file that the app saved before it was installed anew belongs to nobody: it can be neither seen
 * nor replaced, and the copy gets the next name, as "выписка(2).pdf".
 */
async function copyToDocuments(
  stored: string,
  folder: string,
  number = 1,
): Promise<{ name: string; uri: string }> {
  // By its address alone, Android 11 and 12 might give a file only with a right that the app doesn't have.
  const { path: from, directory } = placeOf(stored);
  const name = number === 1 ? stored : stored.replace(/(\.\w+)?$/, `(${number})$1`);
  try {
    const to = { to: `${folder}/${name}`, toDirectory: Directory.Documents };
    const { uri } = await Filesystem.copy({ from, directory, ...to });
    return { name, uri };
  } catch (error) {
    if (number === mostNames) {
      throw error;
    }
    return copyToDocuments(stored, folder, number + 1);
  }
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
