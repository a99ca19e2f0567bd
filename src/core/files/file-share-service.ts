import { Injectable, inject } from '@angular/core';
import { Observable, delayWhen, forkJoin, of, switchMap } from 'rxjs';
import { Dialogs, FileAction } from '@/core/dialogs';
import { ErrorModel } from '@/core/http';
import { UserPresence } from '@/core/session';
import { firstValueIfAny } from '@/core/utilities';
import { FilesRefusedError, Phone, PhoneFile } from '@/platform';
import { FileSource } from './file-source';

/** A file on a server, mostly the bank's. */
export interface FileReference {
  url: string;
  fileName: string;
}

/** The folder of saved files that the user finds on the phone. */
const savedFiles = 'Velk';

/**
 * Hands the bank's files to the user: documents, statements, receipts, attachments. Whatever has "Url" in its name
 * goes the whole way and shows a failure itself; the single steps leave their failures to the caller.
 */
@Injectable({ providedIn: 'root' })
export class FileShareService {
  private readonly source = inject(FileSource);
  private readonly phone = inject(Phone);
  private readonly dialogs = inject(Dialogs);
  private readonly presence = inject(UserPresence);

  /** On a phone the user chooses what to do with the file, and this resolves at once; a browser opens it. */
  exportUrlFile(url: string, fileName: string): Promise<void> {
    return this.export([{ url, fileName }], ['share', 'open', 'save']);
  }

  /** Asks what to do with several files, which are sent or saved together. */
  exportUrlFiles(files: readonly FileReference[]): Promise<void> {
    return this.export(files, ['share', 'save']);
  }

  // Without the question

  openUrlFile(url: string, fileName: string): Promise<void> {
    return this.performAndTell([{ url, fileName }], ['open']);
  }

  saveUrlFile(url: string, fileName: string, open = true): Promise<void> {
    return this.performAndTell([{ url, fileName }], open ? ['save', 'open'] : ['save']);
  }

  saveUrlFiles(files: readonly FileReference[]): Promise<void> {
    return this.performAndTell(files, ['save']);
  }

  shareUrlFile(url: string, fileName: string): Promise<void> {
    return this.shareUrlFiles([{ url, fileName }]);
  }

  shareUrlFiles(files: readonly FileReference[]): Promise<void> {
    return this.performAndTell(files, ['share']);
  }

  // Single steps

  /** Brings the file to the phone; ends without it when the user gives up. */
  download(url: string, fileName: string): Observable<PhoneFile> {
    const name = usableName(fileName);
    return this.source.fetch(url, name).pipe(switchMap((content) => this.phone.files.store(name, content)));
  }

  /** A file that was downloaded under this name since the app started. */
  async getCacheFile(fileName: string): Promise<PhoneFile> {
    const file = await this.phone.files.find(usableName(fileName));
    if (!file) {
      throw ErrorModel.create('Файл не найден.');
    }
    return file;
  }

  /** Gives the copy that the user can find. iOS has no folder that every app may write to: there it is the file itself. */
  async saveFile(file: PhoneFile): Promise<PhoneFile> {
    if (this.phone.system === 'ios') {
      return file;
    }
    try {
      return await this.phone.files.save(file, savedFiles);
    } catch (error) {
      throw ErrorModel.create(
        error instanceof FilesRefusedError
          ? 'Чтобы сохранить файл, разрешите приложению доступ к файлам в настройках телефона.'
          : 'Не удалось сохранить файл. Проверьте, есть ли на телефоне свободное место.',
      );
    }
  }

  async openFile(file: PhoneFile): Promise<void> {
    try {
      await this.phone.files.open(file);
    } catch {
      throw ErrorModel.create('На вашем телефоне нет подходящих приложений, чтобы открыть этот файл.');
    }
  }

  /** False when the user chose nothing in the share sheet. */
  shareFile(file: PhoneFile): Promise<boolean> {
    return this.shareFiles([file]);
  }

  shareFiles(files: PhoneFile[]): Promise<boolean> {
    const title = files.length === 1 ? files[0].name : 'вложения';
    return this.phone.sharing.share({ text: 'Поделиться файлом', title, files });
  }

  private async export(references: readonly FileReference[], actions: readonly FileAction[]): Promise<void> {
    if (this.phone.system === 'web') {
      return this.performAndTell(references, ['open']);
    }
    const offered = actions.filter((action) => action !== 'save' || this.phone.system !== 'ios');
    return this.dialogs.chooseFileAction(offered, (action) => this.perform(references, [action]));
  }

  private async performAndTell(references: readonly FileReference[], actions: FileAction[]): Promise<void> {
    const hideWait = this.dialogs.showWait('Файл загружается…');
    try {
      await firstValueIfAny(this.perform(references, actions));
    } catch (error) {
      this.dialogs.showError(error);
    } finally {
      hideWait();
    }
  }

  /** Whoever unsubscribes before all files are there gets none of them. */
  private perform(references: readonly FileReference[], actions: FileAction[]): Observable<void> {
    const names = distinctNames(references);
    return forkJoin(references.map(({ url }, index) => this.download(url, names[index]))).pipe(
      delayWhen(() => this.whenUserIsHere()),
      switchMap((files) => this.handOver(files, actions)),
    );
  }

  /** On a phone a file waits until the user is back in the cabinet. A logout at the lock ends the wait. */
  private whenUserIsHere(): Observable<unknown> {
    return this.phone.system === 'web' ? of(true) : this.presence.whenPresent();
  }

  private async handOver(downloads: PhoneFile[], actions: FileAction[]): Promise<void> {
    const files = actions.includes('save') ? await this.saveAndTell(downloads) : downloads;
    if (actions.includes('open')) {
      await Promise.all(files.map((file) => this.openFile(file)));
    }
    if (actions.includes('share')) {
      await this.shareFiles(files);
    }
  }

  private async saveAndTell(files: readonly PhoneFile[]): Promise<PhoneFile[]> {
    const copies: PhoneFile[] = [];
    for (const file of files) {
      copies.push(await this.saveFile(file)); // one by one: the first may ask the user for all of them
    }
    const [{ path }] = copies;
    this.dialogs.showSuccess(
      copies.length > 1
        ? `Файлы сохранены в директории ${path.slice(0, Math.max(path.lastIndexOf('/'), 0))}`
        : `Файл сохранен в ${path}`,
    );
    return copies;
  }
}

/**
 * Names come from letters and documents: none may lead out of the folder. A phone takes none above 255 bytes, which is
 * half as many Russian letters, so of a longer one the beginning stays, and its extension.
 */
function usableName(fileName: string): string {
  const name = fileName.replace(/^.*[\\/]/s, '').replace(/^\.+/, '');
  const usable = name.replace(/[\s\p{Cc}:*?"<>|]/gu, '_') || 'file';
  return usable.replace(/^(.{110})(?=.{12}).*?(\.[^.]{1,10})?$/u, '$1$2');
}

/** Files of one name are numbered, so that none overwrites another. */
function distinctNames(references: readonly FileReference[]): string[] {
  const taken = new Set<string>();
  return references.map(({ fileName }) => {
    const usable = usableName(fileName);
    let name = usable;
    for (let number = 2; taken.has(name); number++) {
      name = usable.replace(/(\.[^.]*)?$/, `_${number}$1`);
    }
    taken.add(name);
    return name;
  });
}
