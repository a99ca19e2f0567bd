/*
 * Builds the native halves of the Capacitor plug-ins for files over one shared PhoneFiles store.
 * Callers name a file by path and directory or by address; pathOf and fromUri turn either into a
 * path of the store, and toUri turns it back for the answer. Copying, opening and sharing also go
 * through note, which adds a record to phone.files, while plain writes and downloads leave none
 * there.
 */
import type { FileOpenerPlugin } from '@capacitor-community/file-opener';
import type { FileTransferPlugin } from '@capacitor/file-transfer';
import type { FileViewerPlugin } from '@capacitor/file-viewer';
import type { FilesystemPlugin } from '@capacitor/filesystem';
import type { SharePlugin } from '@capacitor/share';
import { toBase64 } from '../to-base64';
import type { Foreground } from './foreground';
import { NativeError, NativeHalf, NativeSide } from './native-side';
import { originalFetch } from './original-fetch';
import type { PhoneControls } from './phone-controls';
import { PhoneFiles, fromUri, toUri } from './phone-files';

interface Place {
  path: string;
  directory?: string;
}

/** A path is below its directory, or the address of a file. */
const pathOf = ({ path, directory }: Place) => (directory ? `/${directory}/${path}` : fromUri(path));

/** Keeps, opens and hands on the files of the simulated phone. */
export function filePlugins(
  native: NativeSide,
  foreground: Foreground,
  phone: PhoneControls,
  files: PhoneFiles,
) {
  const note = (action: 'saved' | 'opened' | 'shared', uri: string) => {
    const path = fromUri(uri);
    const { name } = files.describe(path);
    // /DOCUMENTS/Bank/a.pdf is shown as Documents/Bank/a.pdf, and /CACHE/files/a.pdf as a.pdf;
    // paths elsewhere stay whole.
    const shownPath = path.replace(/^\/DOCUMENTS/, 'Documents').replace(/^\/CACHE\/files\//, '');
    // The object URL holds on to the content, so the record can still be fetched after the app
    // removes the file.
    phone.files.push({ name, path: shownPath, uri: URL.createObjectURL(files.content(path)), action });
  };

  const askForDocuments = async (directory?: string) => {
    if (directory === 'DOCUMENTS' && !phone.permitsFiles) {
      // The outcome of the question isn't used: permitsFiles has settled it, and the refusal is
      // thrown once ask is done. With permission, no question is asked.
      await foreground.ask(() => undefined);
      const refusal = 'Unable to do file operation, user denied permission request.';
      throw new NativeError(refusal, 'OS-PLUG-FILE-0007');
    }
  };

  const Filesystem: NativeHalf<FilesystemPlugin> = {
    writeFile: async (options) => {
      await files.write(pathOf(options), options.data as string);
      return { uri: toUri(pathOf(options)) };
    },
    readFile: (options) => ({ data: files.read(pathOf(options)) }),
    deleteFile: (options) => files.remove(pathOf(options)),
    // Only checks the permission; no folder is recorded.
    mkdir: ({ directory }) => askForDocuments(directory),
    rmdir: async (options) => {
      const paths = files.list(pathOf(options));
      // An empty list counts as a missing folder, so the call fails instead of doing nothing.
      if (!paths.length) {
        throw new NativeError(`'rmdir' failed because file does not exist.`, 'OS-PLUG-FILE-0008');
      }
      await Promise.all(paths.map((path) => files.remove(path)));
    },
    readdir: (options) => ({ files: files.list(pathOf(options)).map((path) => files.describe(path)) }),
    getUri: (options) => ({ uri: toUri(pathOf(options)) }),
    stat: (options) => {
      if (phone.formerDocuments.includes(options.path)) {
        throw new NativeError(`'stat' failed because file does not exist.`, 'OS-PLUG-FILE-0008');
      }
      return files.describe(pathOf(options));
    },
    copy: async ({ from, to, directory, toDirectory }) => {
      await askForDocuments(toDirectory);
      const target = pathOf({ path: to, directory: toDirectory ?? directory });
      // The name is compared as the caller gave it, without its directory. stat reports such a
      // file as missing, yet copying to it is refused, so asking stat first doesn't foretell this
      // error.
      if (phone.formerDocuments.includes(to)) {
        throw new NativeError(`'copy' failed with: ${target}: open failed: EPERM`, 'OS-PLUG-FILE-0013');
      }
      await files.write(target, files.read(pathOf({ path: from, directory })));
      note('saved', toUri(target));
      return { uri: toUri(target) };
    },
  };

  const FileTransfer: NativeHalf<FileTransferPlugin> = {
    downloadFile: async ({ url, path }) => {
      // fetch rejects when no answer comes; an HTTP error such as 404 resolves and gets the other
      // code below.
      const answer = await originalFetch(url).catch(() => {
        throw new NativeError('Failed to connect to server.', 'OS-PLUG-FLTR-0008');
      });
      if (!answer.ok) {
        throw new NativeError(answer.statusText, 'OS-PLUG-FLTR-0010');
      }
      const content = await answer.blob();
      // The store is given base64 text, so the blob is converted before writing.
      await files.write(fromUri(path), await toBase64(content));
      const { size } = content;
      // A single event with bytes equal to contentLength, sent after the file is written: a
      // listener sees the download jump straight to complete.
      const progress = { type: 'download', url, bytes: size, contentLength: size, lengthComputable: true };
      native.notify('FileTransfer', 'progress', progress);
      return { path };
    },
  };

  const FileViewer: NativeHalf<FileViewerPlugin> = {
    openDocumentFromLocalPath: ({ path }) => foreground.show(() => note('opened', path)),
  };
  const FileOpener: NativeHalf<FileOpenerPlugin> = {
    open: ({ filePath }) => foreground.show(() => note('opened', filePath)),
  };

  const Share: NativeHalf<SharePlugin> = {
    share: ({ text = '', files: shared = [] }) =>
      foreground.ask(() => {
        shared.forEach((uri) => note('shared', uri));
        // Sharing files without a text sets this to empty, so no text from an earlier share
        // remains.
        phone.sharedText = text;
        return { activityType: '' };
      }),
  };

  return { Filesystem, FileTransfer, FileViewer, FileOpener, Share };
}
