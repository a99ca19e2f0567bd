import type { ValidatorFn } from '@angular/forms';
import { Subject } from 'rxjs';
import { FormControlsSettings } from '@/core/settings';
import { ControlModel } from '../models/control-model';
import type { ControlOptions } from '../models/control-model';
import { ControlType } from '../models/control-type';

/** A chosen file. `Error` marks one that could not be uploaded and may be tried again, `IsLost` one to be chosen again. */
export type AttachedFile = File & { Error?: boolean; IsLost?: boolean };

export const lostFileText = 'Ошибка загрузки: файл изменен или удален. Выберите его ещё раз.';

/** Finds and marks the files that were changed or deleted since they were chosen: nobody can read them any more. */
export async function findLostFiles(files: readonly AttachedFile[]): Promise<AttachedFile[]> {
  const readings = await Promise.allSettled(files.map((file) => file.slice(0, 1).text()));
  const lost = files.filter((_, index) => readings[index].status === 'rejected');
  lost.forEach((file) => (file.IsLost = true));
  return lost;
}

export interface FileDialogOptions extends ControlOptions {
  /** Several files may be chosen; without any options they may, too. */
  isMultiple?: boolean;
  /** The most bytes of one file; otherwise the bank's own limit. */
  maxSingleFileSize?: number;
  /** The most bytes of all files together. */
  maxFilesSize?: number;
  /** In lower case, without the point. */
  allowedExtensions?: readonly string[];
  /** Without this and `allowedExtensions` the bank's own list holds. */
  forbiddenExtensions?: readonly string[];
  /** No list of the chosen files. */
  hideList?: boolean;
  /** Nothing to choose files with: the page has its own button and calls `openFileDialog`. */
  hideUpload?: boolean;
  hideDragAndDrop?: boolean;
}

/** Files to attach, the newest first. Those that break a limit stay in sight, and the form can't be sent with them. */
export class FileDialogModel extends ControlModel<
  readonly AttachedFile[],
  readonly AttachedFile[],
  FileDialogOptions
> {
  /** Asks the control to open the chooser. */
  readonly OpenFileDialogRequested = new Subject<void>();
  /** Empties the list. */
  readonly OnCancelUpload = new Subject<void>();

  constructor(name: string, options?: FileDialogOptions) {
    super(name, ControlType.UploadFiles, [], { isMultiple: !options, ...options });
    this.OnCancelUpload.subscribe(() => this.setFiles([]));
  }

  get ShowList(): boolean {
    return !this.settings.hideList;
  }

  get ShowUpload(): boolean {
    return !this.settings.hideUpload;
  }

  get ShowDragAndDrop(): boolean {
    return !this.settings.hideDragAndDrop;
  }

  get IsMultiple(): boolean {
    return !!this.settings.isMultiple;
  }

  openFileDialog(): void {
    this.OpenFileDialogRequested.next();
  }

  setFiles(files: readonly AttachedFile[], emitEvent = true, markAsTouched = true): void {
    this.setValue(files, emitEvent, markAsTouched);
  }

  /**
   * Puts new files before the others. The same file gives way, or else one of its name that can't be sent. Others of its name
   * stay, as some phones call every photo "image.jpg". A single-file field keeps only the new one.
   */
  addFiles(files: readonly AttachedFile[]): void {
    if (!files.length) {
      return;
    }
    const others = [...this.CurrentValue];
    for (const file of files) {
      const namesakes = others.filter(({ name }) => name === file.name);
      const replaced =
        namesakes.find((other) => isSameFile(other, file)) ??
        namesakes.find((other) => findFault(other, this.ControlOptions));
      if (replaced) {
        others.splice(others.indexOf(replaced), 1);
      }
    }
    this.setFiles(this.IsMultiple ? [...files, ...others] : files.slice(0, 1));
  }

  deleteFile(file: AttachedFile): void {
    this.setFiles(this.CurrentValue.filter((other) => other !== file));
  }

  /** What is wrong with a file; nothing when all is well. */
  errorOf(file: AttachedFile): string {
    return findFault(file, this.ControlOptions) || (file.Error ? 'Ошибка загрузки' : '');
  }

  protected override getValidators(options: FileDialogOptions): ValidatorFn[] {
    return [...super.getValidators(options), acceptedFiles(options)];
  }

  protected override modelFormat(value: readonly AttachedFile[] | null): readonly AttachedFile[] {
    return value ?? [];
  }
}

function isSameFile(one: File, other: File): boolean {
  return one.size === other.size && one.lastModified === other.lastModified;
}

/** The rows say what is wrong with single files, so only too large a sum has a message of its own. */
function acceptedFiles(options: FileDialogOptions): ValidatorFn {
  return ({ value }) => {
    const files = (value ?? []) as readonly AttachedFile[];
    if (files.some((file) => findFault(file, options))) {
      return { fileFormat: { message: '' } };
    }
    const size = files.reduce((sum, file) => sum + file.size, 0);
    const limit = options.maxFilesSize;
    return limit && size > limit ? { fileFormat: { message: tooLarge(limit, 'общий размер файлов') } } : null;
  };
}

/** Why a file can't be sent; nothing when it can. */
function findFault(file: AttachedFile, options: FileDialogOptions): string {
  const { MaxFileSize, ForbiddenExtensions } = FormControlsSettings.Instance;
  const limit = options.maxSingleFileSize || MaxFileSize;
  const allowed = options.allowedExtensions ?? [];
  const forbidden = options.forbiddenExtensions ?? [];
  const refused = allowed.length || forbidden.length ? forbidden : ForbiddenExtensions;
  // Some systems drop points and blanks at the end of a name: "x.exe." is a program there.
  const extension = file.name
    .replace(/[.\s]+$/, '')
    .split('.')
    .at(-1)!
    .toLowerCase();

  if (file.IsLost) {
    return lostFileText;
  }
  if (limit && file.size > limit) {
    return tooLarge(limit);
  }
  const fits = !refused.includes(extension) && (!allowed.length || allowed.includes(extension));
  return fits ? '' : 'Недопустимый формат';
}

function tooLarge(limit: number, what = 'размер файла'): string {
  return `Превышен допустимый ${what} ${limit / 1024} КБ`;
}
