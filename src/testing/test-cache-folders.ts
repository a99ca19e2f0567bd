/*
 * Keeps cached files in one array, so that code which writes, lists and reads them can run without
 * a phone. A file is known by its folder and name together; `write` keeps that pair unique by
 * taking the old entry out before it adds the new one.
 */
import { CacheFolders, CachedFile } from '@/platform';
import { toBase64 } from '@/platform/to-base64';

/** Cache folders in the test's memory. */
export class TestCacheFolders implements CacheFolders {
  private files: (CachedFile & { folder: string; base64: string })[] = [];

  async list(folder: string): Promise<CachedFile[]> {
    return this.files.filter((file) => file.folder === folder).sort((a, b) => a.name.localeCompare(b.name));
  }

  async find(folder: string, name: string) {
    return this.files.find((file) => file.folder === folder && file.name === name);
  }

  async write(folder: string, name: string, content: Blob): Promise<CachedFile> {
    const base64 = await toBase64(content);
    const url = `data:${content.type};base64,${base64}`;
    const file = { folder, name, base64, url, size: content.size, modificationTime: Date.now() };
    // Comes after the encoding: if that fails, the old file is still there.
    await this.remove(folder, name);
    this.files.push(file);
    return file;
  }

  async read(folder: string, name: string): Promise<string> {
    // With `??` an empty text still counts as content; only a file that isn't found rejects.
    return (await this.find(folder, name))?.base64 ?? Promise.reject(new Error('File does not exist'));
  }

  async remove(folder: string, name: string): Promise<void> {
    this.files = this.files.filter((file) => file.folder !== folder || file.name !== name);
  }

  async clear(folder?: string): Promise<void> {
    // Without a folder the condition fails for each file, so all of them go.
    this.files = this.files.filter((file) => folder && file.folder !== folder);
  }
}
