import { Component, inject, input, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { escapeHtml, formatAmount, ifItComes } from '@/core/utilities';
import { ModalPageBase, ModalService } from '@/ui/dialogs';
import { DateRange, findLostFiles, lostFileText } from '@/ui/forms';
import { IconComponent, SpinnerComponent } from '@/ui/kit';
import type { PayrollDocumentModel } from '../models/payroll-document-model';
import { sumAmounts } from '../models/salary-line-model-base';
import { ImportKind, SalaryProjectService } from '../salary-project-service';
import { isValidFileExtension } from './file-extension';

/** A payroll that was begun; without an id it is to be written by hand. */
export interface BegunPayroll {
  readonly importedId?: string;
  /** The user has recognised it after a lost answer, so it may be somebody else's all the same. */
  readonly isFound?: boolean;
}

/** Begins a payroll: the bank makes one of a file, or the user writes it by hand. */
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
export class SalaryImportModal extends ModalPageBase<BegunPayroll> {
  readonly showCreate = input(false);

  protected readonly formats = [
    { kind: '1c', title: 'Загрузить в формате 1С' },
    { kind: 'txt', title: 'Загрузить в формате текстового файла' },
  ] as const;
  protected readonly uploading = signal<ImportKind | undefined>(undefined);

  private readonly service = inject(SalaryProjectService);
  private readonly modalService = inject(ModalService);
  /** What the bank had before the file. */
  private known = this.listPayrolls();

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
    if ((await findLostFiles([file])).length > 0) {
      this.uploading.set(undefined);
      this.modalService.showError(lostFileText);
      return;
    }
    try {
      const importedId = await firstValueFrom(this.service.importPayrolls(file, kind));
      this.modalService.showSuccess(`Загрузка файла ${escapeHtml(file.name)} завершена.`);
      this.dismiss({ importedId });
    } catch (error) {
      if (ErrorModel.safeCast(error).IsUnanswered) {
        await this.findImported();
      } else {
        this.modalService.showError('Ошибка импорта');
      }
    } finally {
      this.uploading.set(undefined);
    }
  }

  /** Without an answer the bank may have made the payroll. The user says whether a new one is that of the file. */
  private async findImported(): Promise<void> {
    const before = await this.known;
    this.known = this.listPayrolls();
    const after = await this.known;
    const added = before && after?.filter(({ Id }) => !before.some((known) => known.Id === Id));
    const dialog = this.modalService.pageDialog;
    const isLeft = dialog?.instance !== this || !dialog.isOpen;
    if (added?.length !== 1 || isLeft) {
      const text =
        'Загружена ли ведомость, покажет список. Проверьте его, прежде чем загружать файл ещё раз.';
      this.modalService.showError(new ErrorModel().explainUnanswered(text));
      return;
    }
    const [{ DocNumber, Id, Lines }] = added;
    const isFound = await this.modalService.confirm({
      title: 'Это ведомость из файла?',
      message: `Банк не ответил, но у него появилась ведомость №${escapeHtml(`${DocNumber}`)}. Сотрудников: ${Lines.length}, сумма: ${formatAmount(sumAmounts(Lines))} ₽.`,
      yes: 'Да, открыть',
      no: 'Нет',
    });
    if (isFound) {
      this.dismiss({ importedId: Id, isFound });
    }
  }

  private listPayrolls(): Promise<readonly PayrollDocumentModel[] | undefined> {
    return firstValueFrom(ifItComes(this.service.getPayrolls(DateRange.getLastMonthWithFuturePays())));
  }
}
