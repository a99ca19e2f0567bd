import { Component, booleanAttribute, inject, input, output } from '@angular/core';
import { FileShareService } from '@/core/files';
import { DocumentAttachment, StoredFilesComponent } from '@/documents';
import { IconComponent } from '@/ui/kit';

/** The files that the bank keeps with a letter. */
@Component({
  selector: 'vn-letter-files',
  imports: [IconComponent, StoredFilesComponent],
  template: `
    <header>
      <h3 class="text-small">Приложенные документы:</h3>
      <button type="button" class="icon-button" aria-label="Скачать все" (click)="downloadAll()">
        <vn-icon name="save" />
      </button>
    </header>
    <vn-stored-files [files]="files()" [removable]="removable()" (remove)="remove.emit($event)" />
  `,
  styles: `
    header {
      display: flex;
      align-items: center;
      justify-content: space-between;
    }
    button {
      color: var(--accent-ink);
    }
  `,
  host: { '[style.display]': "files().length ? 'block' : 'none'" },
})
export class LetterFilesComponent {
  readonly files = input.required<readonly DocumentAttachment[]>();
  readonly removable = input(false, { transform: booleanAttribute });
  readonly remove = output<DocumentAttachment>();

  private readonly fileShareService = inject(FileShareService);
  private isDownloading = false;

  protected async downloadAll(): Promise<void> {
    if (this.isDownloading) {
      return;
    }
    this.isDownloading = true;
    await this.fileShareService.exportUrlFiles(this.files().map((file) => file.toLoad()));
    this.isDownloading = false;
  }
}
