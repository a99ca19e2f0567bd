import { Component, booleanAttribute, inject, input, output, signal } from '@angular/core';
import { FileReference, FileShareService } from '@/core/files';
import { IconComponent, RemoveDirective } from '@/ui/kit';

/** A file that the bank keeps, such as a `DocumentAttachment`. */
export interface StoredFile {
  readonly FileName: string;
  /** In bytes. */
  readonly FileSize?: number;
  toLoad(): FileReference;
}

/**
 * The files that the bank keeps with a document or a letter. A tap fetches one with the user's authorisation.
 *
 *     <vn-stored-files removable [files]="form.Attachments" (remove)="form.deleteAttach($event)" />
 */
@Component({
  selector: 'vn-stored-files',
  imports: [IconComponent, RemoveDirective],
  template: `
    <ul aria-label="Вложения">
      @for (file of files(); track file) {
        <li>
          <button type="button" class="file" [attr.aria-busy]="opening() === file" (click)="open(file)">
            <vn-icon name="attach" />
            <span class="file__name">
              {{ nameOf(file) }}
              @if (file.FileSize) {
                <span class="text-small">{{ describeSize(file.FileSize) }}</span>
              }
            </span>
          </button>
          @if (removable()) {
            <button
              type="button"
              class="remove"
              [attr.aria-label]="'Удалить ' + nameOf(file)"
              (vnRemove)="remove.emit(file)"
            >
              <vn-icon name="close" />
            </button>
          }
        </li>
      }
    </ul>
  `,
  host: { '[style.display]': "files().length ? 'block' : 'none'" },
  styles: `
    li,
    .file {
      display: flex;
      align-items: center;
      gap: var(--s2);
    }
    li + li {
      border-top: 1px solid var(--line);
    }
    .file {
      flex: 1;
      min-width: 0;
      min-height: var(--tap);
      padding: var(--s1) 0;
      color: var(--accent-ink);
      text-align: start;
    }
    .file__name {
      display: grid;
      min-width: 0;
      overflow-wrap: anywhere;
    }
    .remove {
      display: grid;
      flex: none;
      place-items: center;
      width: 44px;
      height: var(--tap);
      color: var(--ink-2);
    }
  `,
})
export class StoredFilesComponent<File extends StoredFile> {
  readonly files = input.required<readonly File[]>();
  readonly removable = input(false, { transform: booleanAttribute });
  readonly remove = output<File>();

  protected readonly opening = signal<File | undefined>(undefined);

  private readonly fileShareService = inject(FileShareService);

  protected nameOf({ FileName }: File): string {
    return FileName || 'Документ без названия';
  }

  protected describeSize(bytes: number): string {
    const kilobytes = Math.ceil(bytes / 1024);
    return kilobytes < 1024
      ? `${kilobytes} КБ`
      : `${(kilobytes / 1024).toLocaleString('ru', { maximumFractionDigits: 1 })} МБ`;
  }

  protected async open(file: File): Promise<void> {
    if (this.opening() !== file) {
      const { url, fileName } = file.toLoad();
      this.opening.set(file);
      await this.fileShareService.exportUrlFile(url, fileName);
      this.opening.set(undefined);
    }
  }
}
