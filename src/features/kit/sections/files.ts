/*
 * Shows the file picker empty, with a restricted set of extensions, and read-only. Files are made
 * in memory and put into the models by the constructor, so nothing has to be chosen by hand.
 */
import { Component } from '@angular/core';
import { FileDialogModel, FileUploaderControlComponent } from '@/ui/forms';
import { Sample, SectionPage } from '@/ui/showcase';

@Component({
  selector: 'vn-files-section',
  imports: [FileUploaderControlComponent, Sample, SectionPage],
  templateUrl: './files.html',
})
export class FilesSection {
  protected readonly empty = new FileDialogModel('Files', {
    label: 'Файлы',
    isMultiple: true,
    required: true,
  });
  protected readonly limited = new FileDialogModel('Files', {
    label: 'Скан паспорта',
    hint: 'Разворот с фотографией.',
    isMultiple: true,
    allowedExtensions: ['pdf', 'jpg'],
  });
  protected readonly locked = new FileDialogModel('Files', { readonly: true });

  constructor() {
    // The flag is set on the File object itself, so the result is still a real File. Of the other
    // two, the .docx lies outside the allowed pdf and jpg.
    const refused = Object.assign(new File(['…'], 'Доверенность.pdf'), { Error: true });
    this.limited.setFiles([
      new File(['…'], 'Паспорт генерального директора, страница с фотографией.jpg'),
      new File(['…'], 'Устав.docx'),
      refused,
    ]);
    this.locked.setFiles([new File(['…'], 'Договор.pdf')]);
  }
}
