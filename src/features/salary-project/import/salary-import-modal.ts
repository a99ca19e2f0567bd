import { Component, inject, input, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { escapeHtml } from '@/core/utilities';
import { ModalPageBase, ModalService } from '@/ui/dialogs';
import { IconComponent, SpinnerComponent } from '@/ui/kit';
import { ImportKind, SalaryProjectService } from '../salary-project-service';
import { isValidFileExtension } from './file-extension';

/** Begins a payroll: reports the id of the one that the bank made of a file, or none for one to be written by hand. */
@Component({
  selector: 'vn-salary-project-import-modal',
  imports: [IconComponent, SpinnerComponent],
  template: `
    <header class="modal__header"><h2 class="modal__title">Новая ведомость</h2></header>
    <div class="modal__content">
      <div class="card">
        @if (showCreate()) {
          <button type="button" class="row" [disabled]="uploading()" (click)="dismiss({})">
            <vn-icon name="create" />
            <span class="row__text">Создать новую ведомость</span>
          </button>
        }
        @for (format of formats; track format.kind) {
          <label class="row">
            <vn-icon name="attach" />
            <span class="row__text">{{ format.title }}</span>
            @if (uploading() === format.kind) {
              <vn-spinner />
            }
            <input #picker type="file" [disabled]="uploading()" (change)="upload(picker, format.kind)" />
          </label>
        }
      </div>
    </div>
  `,
  styles: `
    vn-icon {
      color: var(--accent-ink);
    }
    label {
      position: relative;
    }
    label:has(:focus-visible) {
      outline: 2px solid var(--accent-ink);
    }
    input {
      position: absolute;
      inset: 0;
      width: 100%;
      opacity: 0;
    }
  `,
})
export class SalaryImportModal extends ModalPageBase<{ importedId?: string }> {
  readonly showCreate = input(false);

  protected readonly formats = [
    { kind: '1c', title: 'Загрузить в формате 1С' },
    { kind: 'txt', title: 'Загрузить в формате текстового файла' },
  ] as const;
  protected readonly uploading = signal<ImportKind | undefined>(undefined);

  private readonly service = inject(SalaryProjectService);
  private readonly modalService = inject(ModalService);

  protected async upload(picker: HTMLInputElement, kind: ImportKind): Promise<void> {
    const file = picker.files?.[0];
    // So that the same file can be chosen again.
    picker.value = '';
    if (!file) {
      return;
    }
    if (!isValidFileExtension(file.name)) {
      this.modalService.showError('Ошибка импорта, не поддерживаемое разрешение файла');
      return;
    }
    this.uploading.set(kind);
    try {
      const importedId = await firstValueFrom(this.service.importPayrolls(file, kind));
      this.modalService.showSuccess(`Загрузка файла ${escapeHtml(file.name)} завершена.`);
      this.dismiss({ importedId });
    } catch {
      this.modalService.showError('Ошибка импорта');
    } finally {
      this.uploading.set(undefined);
    }
  }
}
