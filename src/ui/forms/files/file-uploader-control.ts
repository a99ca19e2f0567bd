import { Component, ElementRef, computed, effect, signal, viewChild } from '@angular/core';
import { IconComponent, RemoveDirective } from '@/ui/kit';
import { ControlBaseDirective } from '../controls/control-base';
import { ControlFieldDirective } from '../controls/control-field';
import { FormControlContainerComponent } from '../controls/form-control-container';
import { findLostFiles } from './file-dialog-model';
import type { AttachedFile, FileDialogModel } from './file-dialog-model';

/** Files to attach: a place to choose or drop them, and a list that says what is wrong with each. */
@Component({
  selector: 'file-uploader-control',
  imports: [ControlFieldDirective, FormControlContainerComponent, IconComponent, RemoveDirective],
  templateUrl: './file-uploader-control.html',
  styleUrl: './file-uploader-control.css',
})
export class FileUploaderControlComponent extends ControlBaseDirective<FileDialogModel> {
  /** Files are being dragged over the place for them. */
  protected readonly isOver = signal(false);
  protected readonly isListOpen = signal(true);
  protected readonly files = computed(() => {
    const model = this.model();
    return (model?.CurrentValue ?? []).map((file) => ({
      file,
      name: shortFileName(file.name),
      error: model!.errorOf(file),
    }));
  });
  protected readonly goodCount = computed(() => this.files().filter(({ error }) => !error).length);

  private readonly chooser = viewChild<ElementRef<HTMLInputElement>>('chooser');

  constructor() {
    super();
    effect((onCleanup) => {
      const requests = this.model()?.OpenFileDialogRequested.subscribe(() => this.openFileDialog());
      onCleanup(() => requests?.unsubscribe());
    });
  }

  protected openFileDialog(): void {
    if (!this.locked()) {
      this.chooser()?.nativeElement.click();
    }
  }

  protected takeChosen(chooser: HTMLInputElement): void {
    void this.take(chooser.files);
    // The same file can be chosen again once it is corrected.
    chooser.value = '';
  }

  protected drop(event: DragEvent): void {
    event.preventDefault();
    this.isOver.set(false);
    void this.take(event.dataTransfer?.files);
  }

  protected dragOver(event: DragEvent): void {
    event.preventDefault();
    this.isOver.set(!this.locked());
  }

  protected deleteFile(file: AttachedFile): void {
    this.model()!.deleteFile(file);
  }

  protected cancelUpload(): void {
    this.model()!.setFiles([]);
  }

  private async take(files?: FileList | null): Promise<void> {
    if (this.locked()) {
      return;
    }
    const [model, chosen] = [this.model()!, [...(files ?? [])]];
    // A file that was corrected since it was chosen gives way to its new version, as nobody can read it any more.
    await findLostFiles(model.CurrentValue.filter((old) => chosen.some(({ name }) => name === old.name)));
    model.addFiles(chosen);
  }
}

/** Cuts a long name before its extension. */
export function shortFileName(name: string): string {
  const point = name.lastIndexOf('.');
  return point > 25 ? `${name.slice(0, 25)}...${name.slice(point + 1)}` : name;
}
