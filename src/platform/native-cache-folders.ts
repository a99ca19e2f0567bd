import { Capacitor } from '@capacitor/core';
import { Directory, FileInfo, Filesystem } from '@capacitor/filesystem';
import type { CacheFolders, CachedFile } from './phone-parts';
import { toBase64 } from './to-base64';

/** All lie in one folder, which a logout deletes without knowing their names. */
const placeOf = (...names: string[]) => ({
  path: ['kept', ...names].join('/'),
  directory: Directory.Cache,
  recursive: true,
});

/** The plug-in fails for a file or folder that isn't there. */
const nothing = () => undefined;

export const nativeCacheFolders: CacheFolders = {
  list: async (folder) => {
    const found = await Filesystem.readdir(placeOf(folder)).catch(nothing);
    return found?.files.map((file) => toCachedFile(file.name, file)) ?? [];
  },
  find: (folder, name) => describe(folder, name).catch(nothing),
  write: async (folder, name, content) => {
    await Filesystem.writeFile({ ...placeOf(folder, name), data: await toBase64(content) });
    return describe(folder, name);
  },
  read: async (folder, name) => (await Filesystem.readFile(placeOf(folder, name))).data as string,
  remove: (folder, name) => Filesystem.deleteFile(placeOf(folder, name)),
  clear: (folder) => Filesystem.rmdir(folder ? placeOf(folder) : placeOf()).catch(nothing),
};

async function describe(folder: string, name: string): Promise<CachedFile> {
  return toCachedFile(name, await Filesystem.stat(placeOf(folder, name)));
}

function toCachedFile(name: string, { size, mtime, uri }: FileInfo): CachedFile {
  return { name, size, modificationTime: mtime, url: Capacitor.convertFileSrc(uri) };
}
