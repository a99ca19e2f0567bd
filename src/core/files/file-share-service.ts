import { Injectable, inject } from '@angular/core';
import { Dialogs, FileAction } from '@/core/dialogs';
import { AnonymousRequestService, ContentType, DigestRequestService, ErrorModel } from '@/core/http';
import { ApiPaths } from '@/core/settings';
import { firstValueIfAny } from '@/core/utilities';
import { Phone, PhoneFile } from '@/platform';
import { checkFile } from './check-file';

/** A file on a server, mostly the bank's. */
export interface FileReference {
  url: string;
  fileName: string;
}

/** The folder of saved files that the user finds on the phone. */
const savedFiles = 'Velk';

/**
 * Hands the bank's files to the user: documents, statements, receipts, attachments. On a phone the user chooses
 * what to do with them; a browser opens them. A failure is shown here, so nothing is left for the caller to do.
 */
@Injectable({ providedIn: 'root' })
export class FileShareService {
  private readonly requests = inject(DigestRequestService);
  private readonly anonymousRequests = inject(AnonymousRequestService);
  private readonly phone = inject(Phone);
  private readonly dialogs = inject(Dialogs);

  /** Resolves when the user is asked or, in a browser, when the file is open. */
  exportUrlFile(url: string, fileName: string): Promise<void> {
    return this.export([{ url, fileName }], ['share', 'open', 'save']);
  }

  /** The same for several files, which are sent or saved together. */
  exportUrlFiles(files: readonly FileReference[]): Promise<void> {
    return this.export(files, ['share', 'save']);
  }

  private async export(references: readonly FileReference[], actions: readonly FileAction[]): Promise<void> {
    if (this.phone.system !== 'web') {
      // iOS has no folder that every app may write to.
      const offered = actions.filter((action) => action !== 'save' || this.phone.system !== 'ios');
      this.dialogs.chooseFileAction(offered, (action) => this.perform(action, references));
      return;
    }
    const hideWait = this.dialogs.showWait('Файл загружается…');
    try {
      await this.perform('open', references);
    } catch (error) {
      this.dialogs.showError(error);
    } finally {
      hideWait();
    }
  }

  private async perform(action: FileAction, references: readonly FileReference[]): Promise<void> {
    const names = storedNames(references);
    const files = await Promise.all(references.map(({ url }, index) => this.download(url, names[index])));
    if (!files.every((file) => !!file)) {
      return;
    }
    if (action === 'share') {
      const title = files.length > 1 ? 'вложения' : files[0].name;
      await this.phone.sharing.share({ text: 'Поделиться файлом', title, files });
    } else if (action === 'save') {
      await this.save(files);
    } else {
      await Promise.all(files.map((file) => this.open(file)));
    }
  }

  /** Brings the file to the phone; nothing when the user gave up. Only the bank is told who asks. */
  private async download(url: string, name: string): Promise<PhoneFile | undefined> {
    const address = new URL(url, document.baseURI);
    if (!/^https?:$/.test(address.protocol)) {
      throw ErrorModel.create('Файл нельзя загрузить по этому адресу.');
    }
    const answer = await firstValueIfAny(
      isAtBank(address)
        ? this.requests.get<Blob | null>(url, { responseType: 'blob' })
        : this.anonymousRequests.get<Blob | null>(url, {
            responseType: 'blob',
            contentType: ContentType.Raw,
          }),
    );
    return answer && this.phone.files.store(name, await checkFile(answer.Data, name));
  }

  private async open(file: PhoneFile): Promise<void> {
    try {
      await this.phone.files.open(file);
    } catch {
      throw ErrorModel.create('На вашем телефоне нет подходящих приложений, чтобы открыть этот файл.');
    }
  }

  private async save(files: readonly PhoneFile[]): Promise<void> {
    const copies = await Promise.all(files.map((file) => this.phone.files.save(file, savedFiles)));
    const [{ path }] = copies;
    const text =
      copies.length > 1
        ? `Файлы сохранены в директории ${path.slice(0, path.lastIndexOf('/'))}`
        : `Файл сохранен в ${path}`;
    this.dialogs.showSuccess(text);
  }
}

function isAtBank({ href }: URL): boolean {
  const { BasePath } = ApiPaths;
  return !!BasePath && href.startsWith(new URL(BasePath, document.baseURI).href);
}

/** Names come from letters and documents: none may lead out of the folder, and no two may be the same. */
function storedNames(references: readonly FileReference[]): string[] {
  const taken = new Set<string>();
  return references.map(({ fileName }) => {
    const usable =
      fileName
        .replace(/^.*[\\/]/, '')
        .replace(/^\.+/, '')
        .replace(/[\s\p{Cc}:*?"<>|]/gu, '_') || 'file';
    let name = usable;
    for (let number = 2; taken.has(name); number++) {
      name = usable.replace(/(\.[^.]*)?$/, `_${number}$1`);
    }
    taken.add(name);
    return name;
  });
}
